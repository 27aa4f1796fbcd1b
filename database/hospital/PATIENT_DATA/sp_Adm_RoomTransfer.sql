-- Moves a patient; from then on the new room's rate is billed
CREATE PROCEDURE sp_Adm_RoomTransfer
    @IDNum varchar(10),
    @RoomID varchar(10),
    @TransferDate datetime,
    @UserID varchar(10),
    @RoomRate money,
    @Reserved varchar(1) = '0'
AS
SET NOCOUNT ON;
DECLARE @oldRoom varchar(10), @oldRate money;
SELECT @oldRoom = p.RoomID, @oldRate = ISNULL(t.RoomRate, r.RoomRate)
FROM PATIENT_DATA..tbPatient p
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN PATIENT_DATA..tbAdmRoomTransfer t
    ON t.RoomID = p.RoomID AND t.TransNum = (SELECT MAX(a.TransNum) FROM PATIENT_DATA..tbAdmRoomTransfer a WHERE a.IDNum = p.IDNum)
WHERE p.IDNum = @IDNum;

UPDATE PATIENT_DATA..tbPatient SET RoomID = @RoomID WHERE IDNum = @IDNum;
INSERT INTO PATIENT_DATA..tbAdmRoomTransfer (IDNum, OldRoomID, OldRoomRate, RoomID, RoomRate, TransferDate, UserID)
VALUES (@IDNum, @oldRoom, @oldRate, @RoomID, @RoomRate, @TransferDate, @UserID);
