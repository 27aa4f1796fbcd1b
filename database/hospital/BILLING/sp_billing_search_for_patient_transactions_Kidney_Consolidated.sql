-- The lines of a visit's bill
CREATE PROCEDURE sp_billing_search_for_patient_transactions_Kidney_Consolidated
    @IDNum varchar(10),
    @OPDIDNum varchar(10)
AS
EXEC BILLING..sp_billing_search_for_patient_transactions_Kidney @IDNum, @OPDIDNum;
