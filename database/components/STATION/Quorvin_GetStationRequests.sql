-- A station's requests that were sent or processed in a period. For the lists of requests and of processed requests, the
-- department summary and the AM pick-ups.
-- Arguments: station ID or empty for all, the period's first moment, the first moment after it
-- Returns: IDNum, Patient, Room, PatientStationID (of that room, not of the request), RevenueID, Department, ItemID, Item,
--   Quantity, State ("Pending", "Processed" or "Revoked"), Requested, RequestedBy, Processed, ProcessedBy, IsAmPickUp, Specimen
-- To be fitted: tbNurseCommunicationFile (HospNum, StationID, Description, Quantity, SpecimenID, AMPickUp, RequestDate, RequestBy,
--   ProcessDate, ProcessBy), tbCoRevenueCode (ItemName), tbPatient (RoomID), the name columns of tbMaster
CREATE PROCEDURE Quorvin_GetStationRequests
    @StationID varchar(6),
    @Start datetime,
    @End datetime
AS
SELECT
    c.IDNum,
    m.LastName + ', ' + ISNULL(m.FirstName, '') AS Patient,
    p.RoomID AS Room,
    ISNULL(r.StationID, c.StationID) AS PatientStationID,
    c.RevenueID,
    ISNULL(d.ItemName, c.RevenueID) AS Department,
    c.ItemID,
    c.Description AS Item,
    CONVERT(float, c.Quantity) AS Quantity,
    CASE ISNULL(c.RecordStatus, '') WHEN '' THEN 'Pending' WHEN 'R' THEN 'Revoked' ELSE 'Processed' END AS State,
    c.RequestDate AS Requested,
    ISNULL(q.LastName + ', ' + q.FirstName, c.RequestBy) AS RequestedBy,
    c.ProcessDate AS Processed,
    ISNULL(x.LastName + ', ' + x.FirstName, c.ProcessBy) AS ProcessedBy,
    CASE WHEN c.AMPickUp = '1' THEN 1 ELSE 0 END AS IsAmPickUp,
    s.Specimen
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN PATIENT_DATA..tbMaster m ON m.HospNum = ISNULL(p.HospNum, c.HospNum)
LEFT JOIN BUILD_FILE..tbCoRevenueCode d ON d.RevenueID = c.RevenueID
LEFT JOIN BUILD_FILE..tbCoLabSpecimen s ON s.SpecimenID = c.SpecimenID
LEFT JOIN PASSWORD..tbPasswordMain q ON q.EmployeeID = c.RequestBy
LEFT JOIN PASSWORD..tbPasswordMain x ON x.EmployeeID = c.ProcessBy
WHERE
    (@StationID = '' OR c.StationID = @StationID)
    AND ((c.RequestDate >= @Start AND c.RequestDate < @End) OR (c.ProcessDate >= @Start AND c.ProcessDate < @End))
ORDER BY c.RequestDate, c.RequestNum;
