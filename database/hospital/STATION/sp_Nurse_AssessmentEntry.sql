-- One line of an assessment. Without a specimen it is a cash line, and @StatOrRemarks is its STAT answer.
CREATE PROCEDURE sp_Nurse_AssessmentEntry
    @HospNum varchar(10),
    @IDNum varchar(10),
    @PatientName varchar(150),
    @TransDate varchar(30),
    @ItemID varchar(10),
    @Quantity money,
    @RefNum varchar(20),
    @Amount money,
    @UserID varchar(10),
    @RevenueID varchar(2),
    @StatOrRemarks varchar(500),
    @SpecimenID varchar(6) = NULL,
    @DoctorID varchar(20) = NULL,
    @DoctorName varchar(80) = NULL
AS
SET NOCOUNT ON;
DECLARE @description varchar(120) = COALESCE(
    (SELECT MIN(LastName + ', ' + FirstName) FROM BUILD_FILE..tbCoDoctor WHERE @RevenueID = 'MD' AND DoctorID = @ItemID),
    (SELECT MIN(OtherRevenue) FROM BUILD_FILE..tbCoOtherRevenue WHERE OtherSectionID = @RevenueID AND OtherRevenueID = @ItemID),
    (SELECT MIN(LabExam) FROM BUILD_FILE..tbCoLabExam WHERE @RevenueID = 'LB' AND LabExamID = @ItemID),
    (SELECT MIN(XrayExam) FROM BUILD_FILE..tbCoXrayExam WHERE @RevenueID = 'XR' AND XrayExamID = @ItemID),
    (SELECT MIN(UltraExam) FROM BUILD_FILE..tbCoUltraExam WHERE @RevenueID = 'US' AND UltraExamID = @ItemID),
    (SELECT MIN(CTExam) FROM BUILD_FILE..tbCoCTExam WHERE @RevenueID = 'CT' AND CTExamID = @ItemID),
    (SELECT MIN(HSExam) FROM BUILD_FILE..tbCoHSExam WHERE @RevenueID = 'HS' AND HSExamID = @ItemID),
    (SELECT MIN(NuclearExam) FROM BUILD_FILE..tbCoNucExam WHERE @RevenueID = 'NU' AND NucExamID = @ItemID),
    (SELECT MIN(PTExam) FROM BUILD_FILE..tbCoPTExam WHERE @RevenueID = 'PT' AND PTExamID = @ItemID),
    (SELECT MIN(RTSExam) FROM BUILD_FILE..tbCoRTSExam WHERE @RevenueID = 'PA' AND RTSExamID = @ItemID),
    (SELECT MIN(RTRIM(ItemName + ' ' + ISNULL(Description, ''))) FROM INVENTORY..tbInvMaster WHERE ItemID = @ItemID),
    @ItemID
);
DECLARE @doctor varchar(80) = ISNULL(@DoctorName, (SELECT MIN(LastName + ', ' + FirstName) FROM BUILD_FILE..tbCoDoctor WHERE DoctorID = @DoctorID));
INSERT INTO BILLING..tbCashAssessment (
    Refnum, HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, Stat, Remarks, SpecimenID, DoctorID,
    DoctorName, UserID, RecordStatus
)
VALUES (
    @RefNum, @HospNum, @IDNum, @TransDate, @RevenueID, @ItemID, @description, @Quantity, @Amount,
    CASE WHEN @SpecimenID IS NULL THEN @StatOrRemarks END, CASE WHEN @SpecimenID IS NOT NULL THEN @StatOrRemarks END, @SpecimenID,
    @DoctorID, @doctor, @UserID, ''
);
