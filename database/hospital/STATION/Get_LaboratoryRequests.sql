-- An admission's laboratory requests, also those of an earlier station; @Mode "1" only those of one print group
CREATE PROCEDURE Get_LaboratoryRequests
    @IDNum varchar(10),
    @StationID varchar(6),
    @PrintGroup varchar(60) = '',
    @Mode varchar(1) = '0'
AS
SELECT
    c.ItemID AS Code, c.Description, c.RequestDate AS Requestdate, c.RequestBy AS RequestedBy, c.SectionID AS Section, c.Stat AS Type,
    s.Specimen, c.RequestNum, c.PrintGroup, c.ReferenceNum AS ChargeSlip, c.Remarks, c.TransplantID AS TRANSPLANT,
    c.DialysisID AS DIALYSIS, c.SectionID, c.SpecimenID, c.RequestBy AS ProcessBy
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN BUILD_FILE..tbCoLabSpecimen s ON s.SpecimenID = c.SpecimenID
WHERE
    c.IDNum = @IDNum AND c.RevenueID = 'LB' AND ISNULL(c.RecordStatus, '') <> 'R'
    AND (@Mode <> '1' OR ISNULL(c.PrintGroup, '') = @PrintGroup)
ORDER BY c.RequestDate DESC, c.RequestNum;
