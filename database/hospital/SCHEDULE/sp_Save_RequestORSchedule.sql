-- A station asks for an operation. With a special start, such as "On Call AM", only the day counts.
CREATE PROCEDURE sp_Save_RequestORSchedule
    @ScheduleDate varchar(30),
    @Description varchar(500),
    @StartTime varchar(30),
    @IDNum varchar(10),
    @UserID varchar(10),
    @ProcedureCode varchar(10),
    @SurgeonID varchar(20),
    @AnesthesiologistID varchar(20),
    @HospNum varchar(10),
    @StationID varchar(6),
    @Remarks varchar(200),
    @Reserved1 varchar(20),
    @Reserved2 varchar(20),
    @Reserved3 varchar(20),
    @CoSurgeon1 varchar(20),
    @CoSurgeon2 varchar(20),
    @Reserved4 varchar(20),
    @Reserved5 varchar(20),
    @CoSurgeon3 varchar(20),
    @CON int,
    @BO int,
    @Blood int,
    @CPP int,
    @BloodText varchar(500),
    @BOText varchar(500),
    @ProcedureName varchar(120),
    @SpecialStart varchar(20)
AS
SET NOCOUNT ON;
INSERT INTO SCHEDULE..tbORScheduleDetails (
    IDNum, HospNum, StationID, ScheduleDate, SpecialStart, Description, ProcedureCode, ProcedureName, DoctorID, AnesthesiologistID,
    CoSurgeon1, CoSurgeon2, CoSurgeon3, Remarks, ClearanceCON, ClearanceBO, ClearanceBlood, ClearanceCPP, BloodText, BOText,
    RecordStatus, RequestDate, RequestBy
)
VALUES (
    @IDNum, @HospNum, @StationID, CONVERT(datetime, @ScheduleDate, 101), @SpecialStart, @Description, @ProcedureCode, @ProcedureName,
    @SurgeonID, @AnesthesiologistID, @CoSurgeon1, @CoSurgeon2, @CoSurgeon3, @Remarks, @CON, @BO, @Blood, @CPP, @BloodText, @BOText,
    '', GETDATE(), @UserID
);
