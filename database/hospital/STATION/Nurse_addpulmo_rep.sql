-- Stages the reading of one lung test
CREATE PROCEDURE Nurse_addpulmo_rep
    @PatientName varchar(130),
    @Age varchar(20),
    @Classification varchar(10),
    @RoomID varchar(10),
    @Sex varchar(6),
    @Doctor varchar(130),
    @TransTime varchar(30),
    @Height varchar(210),
    @ResultDate varchar(30),
    @Result varchar(max),
    @Cardiologist varchar(130),
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbNursePulmoReport WHERE IDNum = @IDNum AND ResultDate = @ResultDate;
INSERT INTO STATION..tbNursePulmoReport (
    PatientName, Age, Classification, RoomID, Sex, Doctor, TransTime, Height, ResultDate, Result,
    Cardiologist, IDNum
)
VALUES (
    @PatientName, @Age, @Classification, @RoomID, @Sex, @Doctor, @TransTime, @Height, @ResultDate, @Result,
    @Cardiologist, @IDNum
);
