-- The doctors' orders that wait for the station's answer. While there is one, those of the last day that were
-- answered stand below it, since a note may need a correction.
CREATE PROCEDURE Nurse_Get_DoctorOrders
    @StationID varchar(6)
AS
SET NOCOUNT ON;
DECLARE @waiting int;
SELECT @waiting = COUNT(*)
FROM DOCTORS..DOC_ORDERS o
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = o.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND p.DcrDate IS NULL AND ISNULL(o.NurseNote, '') = '';

SELECT
    o.OrderDate,
    o.IDNum,
    p.HospNum,
    m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS PatientName,
    o.DocOrder,
    p.RoomID,
    d.LastName + ', ' + d.FirstName AS Doctor,
    o.TransNum,
    o.NurseID
FROM DOCTORS..DOC_ORDERS o
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = o.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = o.DoctorID
WHERE
    r.StationID = @StationID
    AND p.DcrDate IS NULL
    AND (ISNULL(o.NurseNote, '') = '' OR (@waiting > 0 AND o.OrderDate > DATEADD(day, -1, GETDATE())))
ORDER BY CASE WHEN ISNULL(o.NurseNote, '') = '' THEN 0 ELSE 1 END, o.OrderDate;
