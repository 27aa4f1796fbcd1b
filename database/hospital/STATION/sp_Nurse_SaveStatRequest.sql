CREATE PROCEDURE sp_Nurse_SaveStatRequest
    @ExamID varchar(10),
    @SpecimenID varchar(6),
    @SectionID varchar(4),
    @UserID varchar(10),
    @Stat varchar(1),
    @StationID varchar(6),
    @RequestDate varchar(30)
AS
INSERT INTO STATION..tbNurse_StatRequest (ExamID, SpecimenID, SectionID, UserID, Stat, StationID, RequestDate)
VALUES (@ExamID, @SpecimenID, @SectionID, @UserID, @Stat, @StationID, CONVERT(datetime, @RequestDate, 101));
