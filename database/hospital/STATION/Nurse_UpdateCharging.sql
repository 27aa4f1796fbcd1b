-- Reverses a service: it gets positive numbers and writes a negative line under the same slip
CREATE PROCEDURE Nurse_UpdateCharging
    @HospNum varchar(10),
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Amount money,
    @Quantity money,
    @TransDate varchar(30),
    @RevenueID varchar(2),
    @UserID varchar(10),
    @PatientType varchar(1),
    @DrCr varchar(1),
    @RoomID varchar(10),
    @RefNum varchar(20),
    @ARCode varchar(10),
    @SupervisorID varchar(10),
    @Reason varchar(500)
AS
SET NOCOUNT ON;
DECLARE @description varchar(120), @station varchar(6), @package varchar(10);
SELECT @description = Description, @station = StationID, @package = PackageID
FROM STATION..tbNurseLogBook
WHERE IDNum = @IDNum AND ReferenceNum = @RefNum AND RevenueID = @RevenueID AND ItemID = @ItemID;
DECLARE @credit money = -@Amount, @count money = -@Quantity;
EXEC STATION..Nurse_AppendCharging
    @HospNum, @IDNum, @ItemID, @credit, @count, @TransDate, @RevenueID, 'X', @UserID, @description, @PatientType, @DrCr, @RoomID,
    @station, '', @RefNum, @ARCode, NULL, @package;
EXEC STATION..sp_Nurse_Append_tbBillAdjustInfo @IDNum, @RevenueID, @ItemID, @credit, @SupervisorID, @count, @RefNum, @Reason;
