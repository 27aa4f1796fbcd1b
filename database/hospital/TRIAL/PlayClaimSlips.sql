-- Billing sends one claim slip for each billed patient who is still in a room
CREATE PROCEDURE PlayClaimSlips
AS
SET NOCOUNT ON;
INSERT INTO BILLING..tbBillClaimSlip (IDNum, status)
SELECT p.IDNum, ''
FROM PATIENT_DATA..tbPatient p
WHERE
    p.BillingDate IS NOT NULL AND p.DcrDate IS NULL AND p.RoomID IS NOT NULL
    AND NOT EXISTS (SELECT 1 FROM BILLING..tbBillClaimSlip s WHERE s.IDNum = p.IDNum);
