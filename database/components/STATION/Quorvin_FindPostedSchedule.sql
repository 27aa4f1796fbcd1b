-- One row for each operation or catheterisation that this user requested for this procedure, whatever has become of it
-- since. It tells a station that lost its connection whether its save arrived.
-- Arguments: admission number, the procedure's name as it was sent, user ID
-- Returns: any one column
-- To be fitted: tbORScheduleDetails and tbCLSchedule (TransNum, ProcedureName, RequestBy)
CREATE PROCEDURE Quorvin_FindPostedSchedule
    @IDNum varchar(10),
    @ProcedureName varchar(120),
    @UserID varchar(10)
AS
SELECT TransNum
FROM SCHEDULE..tbORScheduleDetails
WHERE IDNum = @IDNum AND ProcedureName = @ProcedureName AND RequestBy = @UserID
UNION ALL
SELECT TransNum
FROM SCHEDULE..tbCLSchedule
WHERE IDNum = @IDNum AND ProcedureName = @ProcedureName AND RequestBy = @UserID;
