-- Stages an X-ray, ultrasound or CT result for printing
CREATE PROCEDURE SPRADIO_ResultPrint
    @PatientName varchar(130),
    @HospNum varchar(10),
    @Doctor varchar(130),
    @Exam varchar(120),
    @CivilStatus varchar(20),
    @Age varchar(20),
    @Sex varchar(6),
    @AdmNum varchar(10),
    @ResultNum varchar(20),
    @RoomID varchar(10),
    @TransDate varchar(30),
    @Interpretation varchar(max),
    @Radiologist varchar(130),
    @Address varchar(250),
    @TelNum varchar(40),
    @XrayNum varchar(20),
    @ControlNum varchar(20),
    @UserID varchar(10),
    @Radiologist2 varchar(130),
    @Remarks varchar(500),
    @Verifier varchar(130),
    @RadCode varchar(20),
    @Radiologist3 varchar(130),
    @Radiologist4 varchar(130)
AS
SET NOCOUNT ON;
DELETE FROM RADIOLOGY..tbRadioResult WHERE UserID = @UserID AND AdmNum = @AdmNum;
INSERT INTO RADIOLOGY..tbRadioResult (
    PatientName, HospNum, Doctor, Exam, CivilStatus, Age, Sex, AdmNum, ResultNum, RoomID,
    TransDate, Interpretation, Radiologist, Address, TelNum, XrayNum, ControlNum, UserID, Radiologist2, Remarks,
    Verifier, RadCode, Radiologist3, Radiologist4
)
VALUES (
    @PatientName, @HospNum, @Doctor, @Exam, @CivilStatus, @Age, @Sex, @AdmNum, @ResultNum, @RoomID,
    @TransDate, @Interpretation, @Radiologist, @Address, @TelNum, @XrayNum, @ControlNum, @UserID, @Radiologist2, @Remarks,
    @Verifier, @RadCode, @Radiologist3, @Radiologist4
);
