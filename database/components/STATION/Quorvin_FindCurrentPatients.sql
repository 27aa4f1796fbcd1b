-- Who is in the hospital now, by the beginning of the last name
-- Arguments: the beginning of the last name
-- Returns: IDNum, HospNum, LastName, FirstName, MiddleName, RoomID
-- To be fitted: tbPatient (DcrDate, RoomID), the name columns of tbMaster
CREATE PROCEDURE Quorvin_FindCurrentPatients
    @LastName varchar(40)
AS
SELECT p.IDNum, p.HospNum, m.LastName, m.FirstName, m.MiddleName, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE p.DcrDate IS NULL AND m.LastName LIKE @LastName + '%'
ORDER BY m.LastName, m.FirstName;
