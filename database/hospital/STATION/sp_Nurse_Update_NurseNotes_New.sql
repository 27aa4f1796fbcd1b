CREATE PROCEDURE sp_Nurse_Update_NurseNotes_New
    @DayShift varchar(20),
    @TransDate varchar(30),
    @Notes varchar(max),
    @TransNum int
AS
UPDATE STATION..tbNurseNotes
SET Dayshift = @DayShift, Transdate = CONVERT(datetime, @TransDate, 101), Notes = @Notes
WHERE TransNum = @TransNum;
