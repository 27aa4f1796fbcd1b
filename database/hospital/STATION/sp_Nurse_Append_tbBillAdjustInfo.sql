CREATE PROCEDURE sp_Nurse_Append_tbBillAdjustInfo
    @IDNum varchar(10),
    @RevenueID varchar(2),
    @ItemID varchar(10),
    @Amount money,
    @SupervisorID varchar(10),
    @Quantity money,
    @Refnum varchar(20),
    @Remarks varchar(500)
AS
INSERT INTO BILLING..tbBillAdjustInfo (IDNum, RevenueID, ItemID, Amount, SupervisorID, Quantity, Refnum, Remarks, TransDate)
VALUES (@IDNum, @RevenueID, @ItemID, @Amount, @SupervisorID, @Quantity, @Refnum, @Remarks, GETDATE());
