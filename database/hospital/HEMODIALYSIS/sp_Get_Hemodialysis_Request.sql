-- The admission is the key of a revocation, so only its newest pending notification is listed
CREATE PROCEDURE sp_Get_Hemodialysis_Request
    @StationID varchar(6)
AS
SET NOCOUNT ON;
SELECT
    h.HospNum AS [Hospital No.], h.IDNum AS [Adm. No.], m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '') AS [Patient],
    h.Transdate AS [Requested At], h.DialysisDate AS [Dialysis At], h.Ward AS [Ward], h.RoomID AS [Room], d.Description AS [Dialyzer],
    CASE h.Treatment WHEN '0' THEN 'HD' WHEN '1' THEN 'HDF' WHEN '2' THEN 'SLED' ELSE 'CRRT' END AS [Treatment],
    CASE h.Priority WHEN '0' THEN 'A' WHEN '1' THEN 'B' ELSE 'C' END AS [Priority]
FROM HEMODIALYSIS..tbHemo_Communication h
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = h.HospNum
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = h.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN HEMODIALYSIS..tbHemoDialyzer d ON d.DialyzerID = h.DialyzerID
WHERE
    ISNULL(r.StationID, h.Ward) = @StationID
    AND h.TransNum IN (SELECT MAX(TransNum) FROM HEMODIALYSIS..tbHemo_Communication WHERE ISNULL(RecordStatus, '') = '' GROUP BY IDNum)
ORDER BY h.TransNum DESC;
