-- What the unit has closed stays closed, and the station is told
CREATE PROCEDURE sp_Revoke_Hemodialysis_Request
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
UPDATE HEMODIALYSIS..tbHemo_Communication SET RecordStatus = 'R' WHERE IDNum = @IDNum AND ISNULL(RecordStatus, '') = '';
IF @@ROWCOUNT = 0
BEGIN
    RAISERROR('This notification is no longer pending.', 16, 1);
    RETURN;
END;
