-- In the order of entry
CREATE PROCEDURE LoadReturnAppointment
    @IDNum varchar(10)
AS
SELECT Doctor, Specialization, Clinic, AppointmentDate, Remarks, UserID, DoctorID, SpecializationID
FROM STATION..tbNurseDischargeReturnAppointment
WHERE Idnum = @IDNum
ORDER BY TransNum;
