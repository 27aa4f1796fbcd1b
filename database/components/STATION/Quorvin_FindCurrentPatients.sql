-- Who is in the hospital now, by the beginning of the name
-- Arguments: the beginning of the name, such as CRUZ or CRUZ, AN
-- Returns: IDNum, HospNum, LastName, FirstName, MiddleName, RoomID
-- To be fitted: tbPatient (DcrDate, RoomID), the name columns of tbMaster
CREATE PROCEDURE Quorvin_FindCurrentPatients
    @Name varchar(80)
AS
SELECT p.IDNum, p.HospNum, m.LastName, m.FirstName, m.MiddleName, p.RoomID
FROM PATIENT_DATA..tbPatient p
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    p.DcrDate IS NULL
    AND RTRIM(m.LastName) + ', ' + ISNULL(RTRIM(m.FirstName), '') + ISNULL(' ' + m.MiddleName, '') LIKE STATION.dbo.Quorvin_NamePattern(@Name)
ORDER BY m.LastName, m.FirstName;
