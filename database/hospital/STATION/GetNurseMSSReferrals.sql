-- The referrals of the station's present patients, newest first
CREATE PROCEDURE GetNurseMSSReferrals
    @StationID varchar(6)
AS
SELECT
    s.ReferralNo, s.Idnum, RTRIM(m.LastName + ', ' + m.FirstName + ' ' + ISNULL(m.MiddleName, '')) AS Patient, s.ReferralDate,
    u.LastName + ', ' + ISNULL(u.FirstName, '') AS ReferredBy,
    CASE s.Status
        WHEN 'I' THEN 'INCLUDE TO BILL' WHEN 'C' THEN 'CASH-BASIS' WHEN 'D' THEN 'DISAPPROVED' WHEN 'R' THEN 'REVOKED' ELSE 'PENDING'
    END AS Status,
    s.HospNum, s.Remarks
FROM STATION..tbNurseMSSReferral s
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = s.Idnum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = s.UserID
WHERE ISNULL(r.StationID, s.StationID) = @StationID AND p.DcrDate IS NULL
ORDER BY s.ReferralDate DESC, s.ReferralNo DESC;
