-- The station's rooms with their free beds. One site keeps the state of a room in its housekeeping.
CREATE PROCEDURE sp_Nurse_LoadRooms
    @StationID varchar(6)
AS
SET NOCOUNT ON;
IF EXISTS (SELECT 1 FROM PATIENT_DATA..tbHospitalInfo WHERE Clientname = 'QRHC')
BEGIN
    SELECT
        r.RoomID,
        CASE
            WHEN h.RoomID IS NULL THEN ''
            WHEN h.Status = '0' THEN 'Closed'
            WHEN h.Status = '1' THEN 'Cleaned'
            WHEN h.Status = '2' THEN 'Defective'
            ELSE 'For Cleaning'
        END AS Status,
        r.Capacity,
        r.Capacity - (SELECT COUNT(*) FROM PATIENT_DATA..tbPatient p WHERE p.RoomID = r.RoomID AND p.DcrDate IS NULL) AS BedsLeft,
        r.Accomodation,
        h.DateModi,
        h.UpdateBy
    FROM BUILD_FILE..tbCoRoom r
    LEFT JOIN HOUSEKEEPING..tbHouseKeeping h ON h.RoomID = r.RoomID
    WHERE r.StationID = @StationID
    ORDER BY r.RoomID;
    RETURN;
END;

SELECT
    '' AS Free1,
    r.RoomID,
    t.Station,
    r.Capacity,
    r.Capacity - (SELECT COUNT(*) FROM PATIENT_DATA..tbPatient p WHERE p.RoomID = r.RoomID AND p.DcrDate IS NULL) AS BedsLeft,
    r.RoomRate,
    s.Description,
    r.Accomodation,
    r.Amenities,
    r.RoomStatusID
FROM BUILD_FILE..tbCoRoom r
INNER JOIN BUILD_FILE..tbCoStation t ON t.StationID = r.StationID
LEFT JOIN BUILD_FILE..tbCoRoomStatus s ON s.StatusID = r.RoomStatusID
WHERE r.StationID = @StationID
ORDER BY r.RoomID;
