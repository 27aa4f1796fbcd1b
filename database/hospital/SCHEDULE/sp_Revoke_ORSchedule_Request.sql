CREATE PROCEDURE sp_Revoke_ORSchedule_Request
    @IDNum varchar(10),
    @ProcedureCode varchar(10),
    @UserID varchar(10),
    @TransNum int
AS
SET NOCOUNT ON;
UPDATE SCHEDULE..tbORScheduleDetails
SET RecordStatus = 'R', RevokeDate = GETDATE(), RevokeBy = @UserID
WHERE TransNum = @TransNum AND IDNum = @IDNum AND ISNULL(ProcedureCode, '') = @ProcedureCode AND ISNULL(RecordStatus, '') = '';
