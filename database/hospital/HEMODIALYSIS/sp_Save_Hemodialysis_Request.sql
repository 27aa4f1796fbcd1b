CREATE PROCEDURE sp_Save_Hemodialysis_Request
    @HospNum varchar(10),
    @IDNum varchar(10),
    @Transdate varchar(30),
    @Ward varchar(6),
    @RoomID varchar(10),
    @PatientClass varchar(1),
    @DialysisDate varchar(30),
    @Duration varchar(50),
    @AccessType varchar(60),
    @DialyzerID varchar(10),
    @ConsultantID varchar(20),
    @FellowID varchar(20),
    @Diagnosis varchar(4000),
    @Dialyzate varchar(50),
    @Heparin varchar(50),
    @Others varchar(500),
    @Protamine varchar(50),
    @TransactionType varchar(1),
    @PatientType varchar(1),
    @Treatment varchar(1),
    @Priority varchar(1),
    @BFR varchar(50),
    @DFR varchar(50),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
INSERT INTO HEMODIALYSIS..tbHemo_Communication (
    HospNum, IDNum, Transdate, Ward, RoomID, PatientClass, DialysisDate, Duration, AccessType, DialyzerID, ConsultantID, FellowID,
    Diagnosis, Dialyzate, Heparin, Others, Protamine, TransactionType, PatientType, Treatment, Priority, BFR, DFR, UserID, RecordStatus
)
VALUES (
    @HospNum, @IDNum, CONVERT(datetime, @Transdate, 101), @Ward, @RoomID, @PatientClass, CONVERT(datetime, @DialysisDate, 101),
    @Duration, @AccessType, @DialyzerID, @ConsultantID, @FellowID, @Diagnosis, @Dialyzate, @Heparin, @Others, @Protamine,
    @TransactionType, @PatientType, @Treatment, @Priority, @BFR, @DFR, @UserID, ''
);
