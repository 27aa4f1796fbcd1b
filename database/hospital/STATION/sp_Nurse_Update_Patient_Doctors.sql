-- All doctors of an admission; an empty code is no doctor
CREATE PROCEDURE sp_Nurse_Update_Patient_Doctors
    @IDNum varchar(10),
    @Attending1 varchar(20),
    @Attending2 varchar(20),
    @Attending3 varchar(20),
    @Attending4 varchar(20),
    @Attending5 varchar(20),
    @Admitting varchar(20),
    @Referring varchar(20),
    @Attending6 varchar(20),
    @Attending7 varchar(20),
    @Attending8 varchar(20),
    @Attending9 varchar(20),
    @Attending10 varchar(20),
    @Attending11 varchar(20),
    @Attending12 varchar(20),
    @Attending13 varchar(20),
    @Attending14 varchar(20),
    @Attending15 varchar(20)
AS
SET NOCOUNT ON;
IF @IDNum LIKE '%B'
BEGIN
    IF
        @Attending2 + @Attending3 + @Attending4 + @Attending5 + @Attending6 + @Attending7 + @Attending8 + @Attending9
        + @Attending10 + @Attending11 + @Attending12 + @Attending13 + @Attending14 + @Attending15 + @Admitting + @Referring <> ''
    BEGIN
        RAISERROR('An out-patient has one doctor only.', 16, 1);
        RETURN;
    END;
    UPDATE PATIENT_DATA..tbOutPatient SET DoctorID1 = @Attending1 WHERE IDNum = @IDNum;
    RETURN;
END;

IF NOT EXISTS (SELECT 1 FROM STATION..TBUPDATEDRLOGS WHERE IDNUM = @IDNum)
    INSERT INTO STATION..TBUPDATEDRLOGS (IDNUM) VALUES (@IDNum);
UPDATE STATION..TBUPDATEDRLOGS
SET
    DR2 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr2, @Attending2, DR2) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR3 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr3, @Attending3, DR3) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR4 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr4, @Attending4, DR4) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR5 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr5, @Attending5, DR5) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR6 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr6, @Attending6, DR6) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR7 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr7, @Attending7, DR7) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR8 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr8, @Attending8, DR8) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR9 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr9, @Attending9, DR9) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR10 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr10, @Attending10, DR10) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR11 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr11, @Attending11, DR11) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR12 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr12, @Attending12, DR12) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR13 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr13, @Attending13, DR13) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR14 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr14, @Attending14, DR14) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR15 = (SELECT STATION.dbo.fn_DoctorDate(p.AttendingDr15, @Attending15, DR15) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR16 = (SELECT STATION.dbo.fn_DoctorDate(p.AdmittingDr, @Admitting, DR16) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum),
    DR17 = (SELECT STATION.dbo.fn_DoctorDate(p.ReferringDr, @Referring, DR17) FROM PATIENT_DATA..tbPatient p WHERE p.IDNum = @IDNum)
WHERE IDNUM = @IDNum;

UPDATE PATIENT_DATA..tbPatient
SET
    AttendingDr1 = @Attending1, AttendingDr2 = @Attending2, AttendingDr3 = @Attending3,
    AttendingDr4 = @Attending4, AttendingDr5 = @Attending5, AttendingDr6 = @Attending6,
    AttendingDr7 = @Attending7, AttendingDr8 = @Attending8, AttendingDr9 = @Attending9,
    AttendingDr10 = @Attending10, AttendingDr11 = @Attending11, AttendingDr12 = @Attending12,
    AttendingDr13 = @Attending13, AttendingDr14 = @Attending14, AttendingDr15 = @Attending15,
    AdmittingDr = @Admitting, ReferringDr = @Referring
WHERE IDNum = @IDNum;
