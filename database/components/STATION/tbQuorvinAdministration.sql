-- One row: the hashed code of the administration lock. Set it with
--   UPDATE STATION..tbQuorvinAdministration SET AccessCode = PWDENCRYPT('the new code')
CREATE TABLE tbQuorvinAdministration (
    AccessCode varbinary(256) NULL
);
