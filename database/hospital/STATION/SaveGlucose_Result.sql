-- Stores a glucose result, in place of the one that its charge slip had
CREATE PROCEDURE SaveGlucose_Result
    @IDNo varchar(10),
    @RefNo varchar(20),
    @Result varchar(40),
    @Unit varchar(40),
    @NormalVal varchar(40),
    @Remarks varchar(max),
    @PerformedBy varchar(130),
    @validatedBy varchar(130),
    @DatePerformed datetime,
    @DateValidated datetime,
    @UserID varchar(10),
    @ResultStatus varchar(1),
    @ResultDate datetime
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbGlucoseResult WHERE IDNo = @IDNo AND RefNo = @RefNo;
INSERT INTO STATION..tbGlucoseResult (
    IDNo, RefNo, Result, Unit, NormalVal, Remarks, PerformedBy, validatedBy,
    DatePerformed, DateValidated, UserID, ResultStatus, ResultDate
)
VALUES (
    @IDNo, @RefNo, @Result, @Unit, @NormalVal, @Remarks, @PerformedBy, @validatedBy,
    @DatePerformed, @DateValidated, @UserID, @ResultStatus, @ResultDate
);
