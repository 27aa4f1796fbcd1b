-- The station's claim slips that are not printed yet
CREATE PROCEDURE sp_Nurse_Get_Patient_ClaimSlip
    @StationID varchar(6)
AS
SELECT
    p.IDNum AS [Admission No.], p.HospNum AS [Hospital No.],
    UPPER(RTRIM(m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, ''))) AS Patient, p.RoomID AS Room
FROM BILLING..tbBillClaimSlip s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND ISNULL(s.status, '') <> 'P'
ORDER BY p.RoomID, p.IDNum;
