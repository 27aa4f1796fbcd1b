CREATE PROCEDURE sp_Nurse_RevokeTranscriptionNotes
    @IDNum varchar(10),
    @ItemID varchar(10),
    @AssessNum varchar(20)
AS
SET NOCOUNT ON;
UPDATE STATION..tbNurseTranscription
SET Status = 'REVOKED'
WHERE IDNum = @IDNum AND ItemID = @ItemID AND AssessNum = @AssessNum AND Status = 'PENDING';
