CREATE PROCEDURE sp_Nurse_TranscriptionStatus
    @IDNum varchar(10)
AS
SELECT t.TransNum, m.LastName + ', ' + m.FirstName AS PatientName, t.ItemID, t.Description, t.AssessNum, t.Amount, t.Status
FROM STATION..tbNurseTranscription t
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = t.HospNum
WHERE t.IDNum = @IDNum
ORDER BY t.TransNum DESC;
