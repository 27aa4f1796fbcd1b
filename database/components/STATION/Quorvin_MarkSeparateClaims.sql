-- Bars separate claims for an admission's own problems while billing holds a "Covid-19 only" order. When that answer is
-- taken back, the problems that the catalogue allows one get it again.
-- Arguments: admission number, whether they are barred
-- Returns: nothing
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_MarkSeparateClaims
    @IDNum varchar(10),
    @Barred bit
AS
SET NOCOUNT ON;
IF @Barred = 1
    UPDATE STATION..tbPatientProblem SET AllowSeparateClaim = '0' WHERE IDNum = @IDNum;
IF @Barred = 0
    UPDATE STATION..tbPatientProblem
    SET AllowSeparateClaim = '1'
    WHERE
        IDNum = @IDNum AND AllowSeparateClaim = '0'
        AND PPCode IN (SELECT c.PPCode FROM BUILD_FILE..tbPatientProblem c WHERE c.AllowSeparateClaim = '1');
