CREATE PROCEDURE sp_Nurse_SaveTranscriptionNote
    @HospNum varchar(10),
    @IDNum varchar(10),
    @PatientType varchar(1),
    @ItemID varchar(10),
    @Amount varchar(20),
    @Quantity varchar(20),
    @Dosage varchar(40),
    @SectionID varchar(4),
    @RequestDate varchar(30),
    @RevenueID varchar(2),
    @DoctorID varchar(20),
    @Reserved1 varchar(10),
    @UserID varchar(10),
    @Remarks varchar(500),
    @Description varchar(120),
    @StationID varchar(6),
    @Stat varchar(1),
    @ByGeneric varchar(1),
    @AssessNum varchar(20),
    @RoomID varchar(10)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseTranscription (
    AssessNum, HospNum, IDNum, RoomID, ItemID, Description, Quantity, Amount, Dosage, Remarks, DoctorID, StationID, Stat, ByGeneric,
    Status, RequestDate, RequestBy
)
VALUES (
    @AssessNum, @HospNum, @IDNum, @RoomID, @ItemID, @Description, CONVERT(money, @Quantity), CONVERT(money, @Amount), @Dosage, @Remarks,
    @DoctorID, @StationID, @Stat, @ByGeneric, 'PENDING', CONVERT(datetime, @RequestDate, 101), @UserID
);
