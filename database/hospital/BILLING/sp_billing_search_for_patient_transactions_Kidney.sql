-- The lines of an admission's bill
CREATE PROCEDURE sp_billing_search_for_patient_transactions_Kidney
    @IDNum varchar(10),
    @OPDIDNum varchar(10)
AS
SELECT RevenueID, ItemID, '' AS DrCr, '' AS LGRP, Amount FROM BILLING..tbBillDailyBill WHERE IDNum IN (@IDNum, @OPDIDNum);
