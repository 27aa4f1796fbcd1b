-- Charges a service to an admission or a visit: log-book, bill and print line
CREATE PROCEDURE Nurse_AppendCharging
    @HospNum varchar(10),
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Amount money,
    @Quantity money,
    @TransDate varchar(30),
    @RevenueID varchar(2),
    @RecordStatus varchar(1),
    @UserID varchar(10),
    @Description varchar(120),
    @PatientType varchar(1),
    @DrCr varchar(1),
    @RoomID varchar(10),
    @FromDepartment varchar(6),
    @Remarks varchar(200),
    @RefNum varchar(20),
    @ARCode varchar(10),
    @DoctorID varchar(20) = NULL,
    @PackageID varchar(10) = NULL,
    @StationID varchar(6) = NULL,
    @RequestNum int = NULL,
    @SpecimenID varchar(10) = NULL
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseLogBook (
    HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, ReferenceNum, StationID, UserID, DrCr, ARCode,
    PackageID, SpecimenID
)
VALUES (
    @HospNum, @IDNum, @TransDate, @RevenueID, @ItemID, @Description, @Quantity, @Amount, @RefNum, @FromDepartment, @UserID, @DrCr, @ARCode,
    NULLIF(@PackageID, ''), NULLIF(@SpecimenID, '')
);
INSERT INTO BILLING..tbBillDailyBill (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, StationID, UserID)
VALUES (@HospNum, @IDNum, @TransDate, @RevenueID, @ItemID, @Description, @Quantity, @Amount, @RefNum, @FromDepartment, @UserID);
IF @StationID IS NOT NULL
    EXEC STATION..sp_Nurse_SaveChargePrint @ItemID, @Amount, @Quantity, @RevenueID, @Description, @StationID, @IDNum;
