CREATE PROCEDURE Nurse_SavePreOp
    @IDNum varchar(10),
    @Surgeon varchar(max),
    @Anesthesiologist varchar(max),
    @TimeSched varchar(max),
    @DateSched varchar(max),
    @Operation varchar(max),
    @Spiritual varchar(max),
    @ByWhom varchar(max),
    @YesNo varchar(max),
    @Remarks varchar(max),
    @Medicine varchar(max),
    @Dose varchar(max),
    @Time varchar(max),
    @Signs varchar(max),
    @UserID varchar(10)
AS
DELETE FROM STATION..tbNursePreOp WHERE IDNum = @IDNum;
INSERT INTO STATION..tbNursePreOp (
    IDNum, Surgeon, Anesthesiologist, TimeSched, DateSched, Operation, Spiritual,
    ByWhom, YesNo, Remarks, Medicine, Dose, Time, Signs, UserID, Transdate
)
VALUES (
    @IDNum, @Surgeon, @Anesthesiologist, @TimeSched, @DateSched, @Operation, @Spiritual,
    @ByWhom, @YesNo, @Remarks, @Medicine, @Dose, @Time, @Signs, @UserID, GETDATE()
);
