-- No row until a sheet was saved. What it says of the patient comes from the admission as it is now.
CREATE PROCEDURE sp_Nurse_Get_DischargeInstructions_MedicationsSheet
    @IDNum varchar(10)
AS
SELECT
    m.CivilStatus, m.Sex,
    STATION.dbo.fn_LabComputeAge(m.BirthDate, GETDATE()) AS Age,
    d.LastName + ', ' + d.FirstName AS Physician, h.FinalDiagnosis,
    s.Instructions, s.Medications, s.CheckUpTo, s.CheckUpInOn, s.TransNum, s.Diet, s.FoodAllergy, s.DrugAllergy, s.AgencyReferral, s.Activity
FROM STATION..tbNurseDischargeInstructions s
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN PATIENT_DATA..tbPatientHistory h ON h.IDNum = p.IDNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = p.AttendingDr1
WHERE s.IDNum = @IDNum;
