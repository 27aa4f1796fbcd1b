-- A credit memo that the stock card already has was posted by the station, and must not wait as a request
CREATE PROCEDURE sp_Nurse_Save_CreditMemo_CommunicationFile
    @HospNum varchar(10),
    @IDNum varchar(10),
    @RevenueID varchar(2),
    @ItemID varchar(10),
    @QuantityIssued money,
    @Quantity money,
    @Amount money,
    @ChargeSlip varchar(20),
    @CreditMemo varchar(20),
    @RecordStatus varchar(1),
    @UserID varchar(10),
    @StationID varchar(6),
    @Remarks varchar(500) = ''
AS
SET NOCOUNT ON;
DECLARE @isPosted bit = 0;
IF EXISTS (SELECT 1 FROM INVENTORY..tbInvStockcard WHERE CreditMemoNum = @CreditMemo AND IDNum = @IDNum)
    SELECT @isPosted = 1, @RecordStatus = 'D';
INSERT INTO INVENTORY..tbPharmaCommunication (
    HospNum, IDNum, RevenueID, ChargeSlip, ItemID, QuantityIssued, Quantity, Amount, CreditMemo, UserID, StationID, Remarks,
    RequestDate, isPosted, RecordStatus
)
VALUES (
    @HospNum, @IDNum, @RevenueID, @ChargeSlip, @ItemID, @QuantityIssued, @Quantity, @Amount, @CreditMemo, @UserID, @StationID, @Remarks,
    GETDATE(), @isPosted, @RecordStatus
);
