-- A row for every admission or visit that is not invoiced
CREATE PROCEDURE sp_Check_Patient_For_ReceivableUpdate
    @IDNum varchar(10)
AS
SELECT 'True' AS IsReceivableUpdate
FROM (SELECT IDNum FROM PATIENT_DATA..tbPatient UNION ALL SELECT IDNum FROM PATIENT_DATA..tbOutPatient) a
WHERE a.IDNum = @IDNum AND NOT EXISTS (SELECT 1 FROM BILLING..tbInvoicedAccount WHERE IDNum = @IDNum);
