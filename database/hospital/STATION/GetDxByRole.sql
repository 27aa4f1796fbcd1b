-- The active doctors whose last name or code begins with the text; an empty role means all
CREATE PROCEDURE GetDxByRole
    @Role varchar(40),
    @Text varchar(130)
AS
SELECT RTRIM(d.LastName + ', ' + ISNULL(d.FirstName, '') + ' ' + ISNULL(d.MiddleName, '')) AS Name, d.DoctorID, ISNULL(r.Role, '') AS Role
FROM BUILD_FILE..tbCoDoctor d
LEFT JOIN STATION..tbPHICDxRole r ON r.RoleID = d.PHICRole
WHERE d.Status = 'A' AND (@Role = '' OR r.Role = @Role) AND (d.LastName LIKE @Text + '%' OR d.DoctorID LIKE @Text + '%')
ORDER BY d.LastName, d.FirstName;
