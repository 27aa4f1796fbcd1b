CREATE PROCEDURE Nurse_PreAnes
    @IDNum varchar(10),
    @Surgeon varchar(max),
    @Anesthesiologist varchar(max),
    @TimeSched varchar(max),
    @DateSched varchar(max),
    @Operation varchar(max),
    @PreOperative varchar(max),
    @YesNo varchar(max),
    @Remarks varchar(max),
    @OtherBoxes varchar(max),
    @UserID varchar(10)
AS
DELETE FROM STATION..tbNursePreAnesthetic WHERE IDNum = @IDNum;
INSERT INTO STATION..tbNursePreAnesthetic (
    IDNum, Surgeon, Anesthesiologist, TimeSched, DateSched, Operation, PreOperative,
    YesNo, Remarks, OtherBoxes, UserID, Transdate
)
VALUES (
    @IDNum, @Surgeon, @Anesthesiologist, @TimeSched, @DateSched, @Operation, @PreOperative,
    @YesNo, @Remarks, @OtherBoxes, @UserID, GETDATE()
);
