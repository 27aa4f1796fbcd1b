-- Stages the reading of one electrocardiogram
CREATE PROCEDURE Nurse_addecg_rep
    @Rhythm varchar(210),
    @Atrial varchar(210),
    @Ventric varchar(210),
    @PWave varchar(210),
    @PRInterval varchar(210),
    @QRS varchar(210),
    @STSegment varchar(210),
    @TWave varchar(210),
    @QTInterval varchar(210),
    @Interpretation varchar(max),
    @PatientName varchar(130),
    @IDNum varchar(10),
    @Age varchar(20),
    @ResultDate varchar(30),
    @ExamTime varchar(30),
    @RoomID varchar(10),
    @Doctor varchar(130),
    @Cardiologist varchar(130),
    @ResidentID varchar(30),
    @BP varchar(210),
    @WT varchar(210)
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbNurseECGReport WHERE IDNum = @IDNum AND ResultDate = @ResultDate;
INSERT INTO STATION..tbNurseECGReport (
    Rhythm, Atrial, Ventric, PWave, PRInterval, QRS, STSegment, TWave, QTInterval, Interpretation,
    PatientName, IDNum, Age, ResultDate, ExamTime, RoomID, Doctor, Cardiologist, ResidentID, BP,
    WT
)
VALUES (
    @Rhythm, @Atrial, @Ventric, @PWave, @PRInterval, @QRS, @STSegment, @TWave, @QTInterval, @Interpretation,
    @PatientName, @IDNum, @Age, @ResultDate, @ExamTime, @RoomID, @Doctor, @Cardiologist, @ResidentID, @BP,
    @WT
);
