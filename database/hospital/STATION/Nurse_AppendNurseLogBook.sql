-- One thing that a station asks of a department: pending there from now on, and in the station's log-book
CREATE PROCEDURE Nurse_AppendNurseLogBook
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
    @DoctorName varchar(80),
    @Portable int = 0,
    @Reason varchar(200) = '',
    @ReaderID varchar(20) = '',
    @OnCall varchar(100) = '',
    @Reserved2 int = 0,
    @Reserved3 int = 0,
    @Reserved4 varchar(10) = '',
    @ToInclude varchar(1) = '0'
AS
SET NOCOUNT ON;
DECLARE @price money = CONVERT(money, NULLIF(LTRIM(@Amount), ''));
DECLARE @moment datetime = CONVERT(datetime, @RequestDate, 101);

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, Amount, Dosage, SectionID, Remarks, DoctorID, DoctorName,
    StationID, Stat, ByGeneric, SpecimenID, TransplantID, DialysisID, AMPickUp, Portable, Reason, ReaderID, OnCall, toinclude,
    RecordStatus, RequestDate, RequestBy
)
VALUES (
    @HospNum, @IDNum, @PatientType, @RevenueID, @ItemID, @Description, CONVERT(money, @Quantity), @price, @Dosage, @SectionID, @Remarks,
    @DoctorID, @DoctorName, @StationID, @Stat, @ByGeneric, @SpecimenID, @TransplantID, @DialysisID, @AMPickUp, @Portable, @Reason,
    @ReaderID, @OnCall, CONVERT(int, @ToInclude), '', @moment, @UserID
);
DECLARE @request int = SCOPE_IDENTITY();

INSERT INTO STATION..tbNurseLogBook (RequestNum, HospNum, IDNum, RevenueID, ItemID, Description, Quantity, Amount, StationID, UserID, TransDate)
VALUES (@request, @HospNum, @IDNum, @RevenueID, @ItemID, @Description, CONVERT(money, @Quantity), @price, @StationID, @UserID, @moment);

INSERT INTO STATION..tbNurse_DepartmentCharging (UserID, RequestNum) VALUES (@UserID, @request);
