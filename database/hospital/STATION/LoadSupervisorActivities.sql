CREATE PROCEDURE LoadSupervisorActivities
    @Date varchar(30)
AS
SELECT Value, SupervisorShift1, SupervisorShift2, SupervisorShift3 FROM STATION..tbSupervisorActivities WHERE Date = @Date;
