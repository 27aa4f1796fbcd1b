-- The answered requests of the five imaging sections. Interpretation is null while a section has stored no reading.
-- Arguments: none, it is a view
-- Returns: RequestNum, IDNum, RevenueID, Exam, RequestDate, ResultDate; of the reader LastName, FirstName, MiddleName, ReaderCode;
--   Interpretation, XrayNum, ControlNum
-- To be fitted: the view Quorvin_AnsweredRequests, and that the five result tables have its RequestNum. Each is joined only for its
--   own section, which may count its requests by itself. XrayNum and ControlNum are made up, and no component reads them.
CREATE VIEW Quorvin_ImagingResults
AS
SELECT
    a.RequestNum, a.IDNum, CASE a.RevenueID WHEN 'MR' THEN 'MI' ELSE a.RevenueID END AS RevenueID, a.Exam, a.RequestDate, a.ResultDate,
    a.LastName, a.FirstName, a.MiddleName, a.ReaderCode,
    COALESCE(x.Interpretation, u.Interpretation, t.Interpretation, m.Interpretation, w.Interpretation) AS Interpretation,
    a.RevenueID + '-' + a.HospNum AS XrayNum, CONVERT(varchar(10), 500000 + a.RequestNum) AS ControlNum
FROM STATION..Quorvin_AnsweredRequests a
LEFT JOIN RADIOLOGY..tbXRResult x ON a.RevenueID = 'XR' AND x.RequestNum = a.RequestNum
LEFT JOIN RADIOLOGY..tbUlResult u ON a.RevenueID = 'US' AND u.RequestNum = a.RequestNum
LEFT JOIN RADIOLOGY..tbCTResult t ON a.RevenueID = 'CT' AND t.RequestNum = a.RequestNum
LEFT JOIN RADIOLOGY..tbMRIResult m ON a.RevenueID IN ('MI', 'MR') AND m.RequestNum = a.RequestNum
LEFT JOIN RADIOLOGY..tbobulresult w ON a.RevenueID = 'WC' AND w.RequestNum = a.RequestNum
WHERE a.RevenueID IN ('XR', 'US', 'CT', 'MI', 'MR', 'WC');
