-- One MRI result, for its print
CREATE PROCEDURE sp_Nurse_GetMRI_Result
    @RequestNum varchar(12)
AS
SELECT Interpretation, XrayNum, ControlNum, '' AS RadCode2, 'DEPT' AS Encoder, ReaderCode AS RadCode
FROM STATION..Quorvin_ImagingResults
WHERE RequestNum = @RequestNum AND RevenueID = 'MI' AND Interpretation IS NOT NULL;
