CREATE PROCEDURE Nurse_SaveNursingNotes
    @IDNum varchar(10),
    @TransDate varchar(30),
    @Notes varchar(max),
    @DayShift varchar(20),
    @UserID varchar(10),
    @StationID varchar(6)
AS
INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Dayshift, Notes, UserID, StationID)
VALUES (@IDNum, CONVERT(datetime, @TransDate, 101), @DayShift, @Notes, @UserID, @StationID);
