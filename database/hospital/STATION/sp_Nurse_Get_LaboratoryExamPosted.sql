-- An admission's laboratory examinations that were charged and have no result yet, also those of an earlier station;
-- @Mode "1" all of one reference number
CREATE PROCEDURE sp_Nurse_Get_LaboratoryExamPosted
    @IDNum varchar(10),
    @StationID varchar(6),
    @ReferenceNum varchar(12) = '',
    @Mode varchar(1) = '0'
AS
SELECT
    c.ItemID AS Code, c.Description, c.ReferenceNum AS [CHARGE SLIP],
    CONVERT(varchar(23), ISNULL(c.ProcessDate, c.RequestDate), 121) AS [CHARGE DATE],
    c.SectionID AS Section, c.Stat AS Type, s.Specimen, c.DialysisID AS DIALYSIS, c.TransplantID AS TRANSPLANT, c.RequestNum,
    u.LastName + ', ' + u.FirstName AS NURSE, c.RequestBy AS CNURSE
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN BUILD_FILE..tbCoLabSpecimen s ON s.SpecimenID = c.SpecimenID
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = c.RequestBy
WHERE
    c.IDNum = @IDNum AND c.RevenueID = 'LB' AND ISNULL(c.RecordStatus, '') <> 'R'
    AND ((@Mode = '1' AND c.ReferenceNum = @ReferenceNum) OR (@Mode <> '1' AND c.ReferenceNum IS NOT NULL AND c.ResultDate IS NULL))
ORDER BY c.RequestDate DESC, c.RequestNum;
