-- One medicine to take home, with the values of a line of the log-book
CREATE PROCEDURE Nurse_AppendHomeMeds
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
    @SpecimenID varchar(6),
    @TransplantID varchar(1),
    @DialysisID varchar(1),
    @AMPickUp varchar(1),
    @DoctorName varchar(80)
AS
SET NOCOUNT ON;
INSERT INTO STATION..TBNURSEHOMEMEDS (
    REQUESTNUM, HospNum, IDNum, RevenueID, ItemID, Description, Quantity, Amount, Dosage, Remarks, DoctorID, DoctorName, StationID,
    Stat, ByGeneric, RECORDSTATUS, RequestDate, RequestBy
)
SELECT
    ISNULL(MAX(REQUESTNUM), 9000000) + 1, @HospNum, @IDNum, @RevenueID, @ItemID, @Description, CONVERT(money, @Quantity),
    CONVERT(money, @Amount), @Dosage, @Remarks, @DoctorID, @DoctorName, @StationID, @Stat, @ByGeneric, '',
    CONVERT(datetime, @RequestDate, 101), @UserID
FROM STATION..TBNURSEHOMEMEDS WITH (UPDLOCK, HOLDLOCK);
