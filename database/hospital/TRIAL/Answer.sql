-- Each answered request with what its department has to say about it, as plain text and as RTF
CREATE VIEW Answer
AS
SELECT
    a.RequestNum, a.IDNum, r.RevenueID, a.ItemID, a.Exam, a.RequestDate, a.ResultDate, a.Reader, r.FormType, r.EchoClassification, r.ReaderID,
    r.Findings, r.Description, r.Impression,
    '{\rtf1\ansi\ansicpg1252{\fonttbl{\f0 Arial;}}{\colortbl;\red0\green0\blue128;}\f0\fs20{\ul ' + a.Exam + '}\par\par ' + r.Description
        + '\par\par{\b\cf1 IMPRESSION:}\par{\b ' + r.Impression + '}\par}' AS RichText
FROM STATION..Quorvin_AnsweredRequests a
INNER JOIN TRIAL..Reading r ON r.RevenueID = CASE a.RevenueID WHEN 'MR' THEN 'MI' ELSE a.RevenueID END
WHERE
    r.ItemID = a.ItemID
    OR (r.ItemID = '' AND NOT EXISTS (SELECT 1 FROM TRIAL..Reading o WHERE o.RevenueID = r.RevenueID AND o.ItemID = a.ItemID));
