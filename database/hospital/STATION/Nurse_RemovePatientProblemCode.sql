-- Takes a charge off its problem. @Flag is '0' for an item of stock, else '1'.
CREATE PROCEDURE Nurse_RemovePatientProblemCode
    @TransNum int,
    @RevenueID varchar(2),
    @ItemID varchar(10),
    @RefNum varchar(20),
    @PPCode varchar(6),
    @Flag varchar(1)
AS
SET NOCOUNT ON;
UPDATE BILLING..tbBillDailyBill
SET PPCode = NULLIF(@PPCode, '')
WHERE
    TransNum = @TransNum AND RevenueID = @RevenueID AND ISNULL(ItemID, '') = @ItemID AND RefNum = @RefNum
    AND @Flag = CASE WHEN RevenueID IN ('PH', 'CS') THEN '0' ELSE '1' END;
