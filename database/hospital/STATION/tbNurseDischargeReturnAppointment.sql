-- AppointmentDate is what the nurse typed, a date or words
CREATE TABLE tbNurseDischargeReturnAppointment (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    Idnum varchar(10) NOT NULL,
    Doctor varchar(500) NOT NULL,
    Specialization varchar(500) NULL,
    Clinic varchar(500) NULL,
    AppointmentDate varchar(500) NULL,
    Remarks varchar(500) NULL,
    UserID varchar(10) NULL,
    Transdate datetime NULL,
    DoctorID varchar(20) NULL,
    SpecializationID varchar(10) NULL
);
CREATE INDEX ixIDNum ON tbNurseDischargeReturnAppointment (Idnum);
