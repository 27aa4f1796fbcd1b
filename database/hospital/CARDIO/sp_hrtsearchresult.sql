-- A reading of one kind: "E" is an electrocardiogram, "R" a test of the lungs
CREATE PROCEDURE sp_hrtsearchresult
    @Kind varchar(1),
    @RequestNum varchar(12)
AS
SELECT
    MAX(CASE f.Label WHEN 'Rhythm' THEN f.Value END) AS rhythm,
    MAX(CASE f.Label WHEN 'Atrial rate' THEN f.Value END) AS atrial,
    MAX(CASE f.Label WHEN 'Ventricular rate' THEN f.Value END) AS ventric,
    MAX(CASE f.Label WHEN 'P wave' THEN f.Value END) AS pwave,
    MAX(CASE f.Label WHEN 'PR interval' THEN f.Value END) AS pr_inter,
    MAX(CASE f.Label WHEN 'QRS' THEN f.Value END) AS qrs,
    MAX(CASE f.Label WHEN 'ST segment' THEN f.Value END) AS st_seg,
    MAX(CASE f.Label WHEN 'T wave' THEN f.Value END) AS twave,
    MAX(CASE f.Label WHEN 'QT interval' THEN f.Value END) AS qt_inter,
    MAX(CASE f.Label WHEN 'Blood pressure' THEN f.Value END) AS BP,
    MAX(CASE f.Label WHEN 'Weight' THEN f.Value END) AS WT,
    MAX(CASE f.Label WHEN 'Height' THEN f.Value END) AS Height,
    b.Conclusion AS interpret, b.Conclusion AS Result, b.RequestDate AS ExamTime, b.RequestDate AS Transtime, '' AS ResidentID
FROM CARDIO..tbHrtLogBook b
LEFT JOIN CARDIO..tbHrtFinding f ON f.RequestNum = b.RequestNum
WHERE b.RequestNum = @RequestNum AND b.ReaderID = @Kind
GROUP BY b.Conclusion, b.RequestDate;
