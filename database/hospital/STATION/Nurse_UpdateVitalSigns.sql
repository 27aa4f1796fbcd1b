CREATE PROCEDURE Nurse_UpdateVitalSigns
    @IDNum varchar(10),
    @TransDate varchar(30),
    @BP varchar(10),
    @Temperature varchar(10),
    @PulseRate varchar(10),
    @RespRate varchar(10),
    @UserID varchar(10),
    @O2Sat varchar(10),
    @Protocol varchar(40),
    @ProcItemID varchar(4),
    @Status varchar(10),
    @ScheduleTime varchar(30) = ''
AS
INSERT INTO STATION..tbNurseVitalSigns (
    IDNUM, TRANSDATE, BP, TEMPERATURE, PULSERATE, RESPRATE, NInitial, O2Sat, Protocol, ProcItemID, Status, ScheduleTime
)
VALUES (
    @IDNum, CONVERT(datetime, @TransDate, 101), @BP, @Temperature, @PulseRate, @RespRate, @UserID, @O2Sat, @Protocol, @ProcItemID, @Status, @ScheduleTime
);
