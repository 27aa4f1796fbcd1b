-- What the other departments still have to do for a station's patients, or with an empty number for all stations
-- Arguments: station ID, or empty
-- Returns: Station (where the patient lies now, wherever the request was sent), Room, Patient, IDNum, Dept, Item, Quantity,
--   Requested, RequestedBy
-- To be fitted: tbCoStation and its columns, tbNurseCommunicationFile (StationID, Description, Quantity, RequestDate,
--   RequestBy), tbPatient (RoomID), the name columns of tbMaster
CREATE PROCEDURE Quorvin_GetPendingRequests
    @StationID varchar(6)
AS
SELECT
    s.Station,
    p.RoomID AS Room,
    m.LastName + ', ' + ISNULL(m.FirstName, '') AS Patient,
    c.IDNum,
    c.RevenueID AS Dept,
    c.Description AS Item,
    CONVERT(float, c.Quantity) AS Quantity,
    c.RequestDate AS Requested,
    ISNULL(u.LastName + ', ' + u.FirstName, c.RequestBy) AS RequestedBy
FROM STATION..tbNurseCommunicationFile c
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN BUILD_FILE..tbCoStation s ON s.StationID = ISNULL(r.StationID, c.StationID)
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = c.RequestBy
WHERE ISNULL(c.RecordStatus, '') = '' AND (@StationID = '' OR ISNULL(r.StationID, c.StationID) = @StationID)
ORDER BY s.Station, p.RoomID, Patient, c.RequestDate;
