-- Whether the code opens the administration lock
-- Arguments: the code as it was typed
-- Returns: any row for the right code, none for another
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_CheckAdministrationCode
    @AccessCode varchar(60)
AS
SELECT 1 AS IsRight
FROM STATION..tbQuorvinAdministration
WHERE PWDCOMPARE(@AccessCode, AccessCode) = 1;
