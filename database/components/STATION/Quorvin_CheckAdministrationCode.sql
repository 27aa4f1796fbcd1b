CREATE PROCEDURE Quorvin_CheckAdministrationCode
    @AccessCode varchar(60)
AS
SELECT 1 AS IsRight
FROM STATION..tbQuorvinAdministration
WHERE PWDCOMPARE(@AccessCode, AccessCode) = 1;
