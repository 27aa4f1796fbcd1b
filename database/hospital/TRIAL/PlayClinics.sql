-- Writes the results of physical therapy, nuclear medicine, the pulmonary laboratory and neurology
CREATE PROCEDURE PlayClinics
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbReadingValue (RevenueID, RequestNum, LineNum, Part, Label, Value, Value2, Value3, NormalValue)
SELECT a.RevenueID, a.RequestNum, f.LineNum, f.Part, f.Label, f.Value, f.Value2, f.Value3, f.NormalValue
FROM TRIAL..Answer a
INNER JOIN TRIAL..Finding f ON f.Findings = a.Findings
WHERE
    a.RevenueID IN ('PA', 'NE')
    AND NOT EXISTS (SELECT 1 FROM STATION..tbReading r WHERE r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum);

INSERT INTO STATION..tbReading (RevenueID, RequestNum, FileNum, FormType, Interpretation, InitialEvaluation, Endorsement)
SELECT
    RevenueID, RequestNum, CASE RevenueID WHEN 'NE' THEN 'N' + CONVERT(varchar(10), 30000 + RequestNum) END, FormType,
    CASE RevenueID WHEN 'NU' THEN RichText ELSE Impression END, CASE RevenueID WHEN 'PT' THEN Description END,
    CASE RevenueID WHEN 'PT' THEN 'Continue twice a day. Assist when walking.' END
FROM TRIAL..Answer a
WHERE
    RevenueID IN ('PT', 'NU', 'PA', 'NE')
    AND NOT EXISTS (SELECT 1 FROM STATION..tbReading r WHERE r.RevenueID = a.RevenueID AND r.RequestNum = a.RequestNum);
