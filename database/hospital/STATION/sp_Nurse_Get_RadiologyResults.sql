-- One result, for its print. Kind is 1 for X-ray, 2 for CT and 3 for ultrasound.
CREATE PROCEDURE sp_Nurse_Get_RadiologyResults
    @RequestNum varchar(12),
    @Kind int
AS
SELECT
    XrayNum, Interpretation, '' AS TelNum, ControlNum, '' AS Radiologist2, 'Please correlate clinically.' AS Remarks, ReaderCode AS RadCode,
    '' AS Radiologist3, '' AS Radiologist4
FROM STATION..Quorvin_ImagingResults
WHERE RequestNum = @RequestNum AND RevenueID = CASE @Kind WHEN 1 THEN 'XR' WHEN 2 THEN 'CT' WHEN 3 THEN 'US' END AND Interpretation IS NOT NULL;
