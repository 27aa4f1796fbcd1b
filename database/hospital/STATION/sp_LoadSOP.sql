CREATE PROCEDURE sp_LoadSOP
    @Text varchar(200)
AS
SELECT SOPTitle, SOPCode, QPNumber, SOPDescription, Department
FROM STATION..tbSOP
WHERE @Text = '' OR CHARINDEX(@Text, SOPTitle) > 0 OR CHARINDEX(@Text, SOPCode) > 0
ORDER BY SOPTitle;
