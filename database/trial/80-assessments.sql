-- What is paid at the cashier first, and the claim slips

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('SeparatePHAssessment', '1', 'Medicines are assessed on a slip of their own', '1'),
('ClinAssessRequireDx', '1', 'A clinical assessment names the requesting doctor', '1'),
('ChkUnpaidAssessDOrder', '1', 'No discharge order while an assessment is unpaid', '1');

-- Mrs. Jocson pays first in every department
UPDATE PATIENT_DATA..tbPatient
SET OkeyLab = 0, OkeyXray = 0, OkeyUltra = 0, OkeyCT = 0, OkeyPT = 0, OkeyHS = 0, OkeyRTS = 0, OkeyNU = 0, OkeyPH = 0, OkeyCS = 0
WHERE IDNum = '2600026';

EXEC TRIAL..PlayClaimSlips;
