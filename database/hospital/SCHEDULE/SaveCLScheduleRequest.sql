-- Status "P" saves a new request, "U" changes and "R" revokes one that is still pending
CREATE PROCEDURE SaveCLScheduleRequest
    @IDNum varchar(10),
    @UserID varchar(10),
    @Day varchar(30),
    @StartTime varchar(30),
    @ProcedureName varchar(120),
    @ProcedureCode varchar(10),
    @Remarks varchar(200),
    @Status varchar(1),
    @RequestNo varchar(12),
    @Reserved1 varchar(30) = '',
    @Reserved2 varchar(30) = '',
    @Reserved3 varchar(30) = '',
    @RevokeDate varchar(30) = '',
    @RevokeBy varchar(10) = '',
    @RevokeReason varchar(500) = ''
AS
SET NOCOUNT ON;
IF @Status = 'R'
BEGIN
    UPDATE SCHEDULE..tbCLSchedule
    SET RecordStatus = 'R', RevokeDate = CONVERT(datetime, @RevokeDate, 101), RevokeBy = @RevokeBy, RevokeReason = @RevokeReason
    WHERE TransNum = CONVERT(int, @RequestNo) AND ISNULL(RecordStatus, '') = '';
    RETURN;
END;

DECLARE @start datetime = CONVERT(datetime, @Day + ' ' + @StartTime, 101);
IF @Status = 'U'
BEGIN
    UPDATE SCHEDULE..tbCLSchedule
    SET ScheduleDate = @start, ProcedureName = @ProcedureName, Remarks = @Remarks, RequestDate = GETDATE(), RequestBy = @UserID
    WHERE TransNum = CONVERT(int, @RequestNo) AND IDNum = @IDNum AND ISNULL(RecordStatus, '') = '';
    RETURN;
END;

INSERT INTO SCHEDULE..tbCLSchedule (IDNum, StationID, ScheduleDate, ProcedureCode, ProcedureName, Remarks, RecordStatus, RequestDate, RequestBy)
SELECT p.IDNum, r.StationID, @start, @ProcedureCode, @ProcedureName, @Remarks, '', GETDATE(), @UserID
FROM PATIENT_DATA..tbPatient p
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE p.IDNum = @IDNum;
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('The admission was not found.', 16, 1);
    RETURN;
END;
