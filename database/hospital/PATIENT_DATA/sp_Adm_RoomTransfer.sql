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
UPDATE PATIENT_DATA..tbPatient SET RoomID = @RoomID WHERE IDNum = @IDNum;
INSERT INTO PATIENT_DATA..tbAdmRoomTransfer (IDNum, RoomID, RoomRate, TransferDate, UserID)
VALUES (@IDNum, @RoomID, @RoomRate, @TransferDate, @UserID);
