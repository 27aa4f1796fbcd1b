-- Where the patient lies now, if it is no longer the room that the chart shows
CREATE PROCEDURE Nurse_CheckPatientRoom
    @IDNum varchar(10),
    @HospNum varchar(10),
    @RoomID varchar(10)
AS
SELECT p.RoomID, r.StationID
FROM PATIENT_DATA..tbPatient p
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE p.IDNum = @IDNum AND p.HospNum = @HospNum AND p.RoomID <> @RoomID;
