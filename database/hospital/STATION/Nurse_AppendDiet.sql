-- @Counseling is left out where the hospital has no diet counselling
CREATE PROCEDURE Nurse_AppendDiet
    @IDNum varchar(10),
    @HospNum varchar(10),
    @DietID varchar(6),
    @TransDate varchar(30),
    @Remarks varchar(4000),
    @PostedBy varchar(120),
    @ExtraMeal varchar(1),
    @Counseling varchar(1) = NULL
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseDiet (HospNum, IDNum, DietID, TransDate, Remarks, PostedBy, ExtraMeal, Counseling)
VALUES (@HospNum, @IDNum, @DietID, CONVERT(datetime, @TransDate), @Remarks, @PostedBy, @ExtraMeal, @Counseling);

UPDATE PATIENT_DATA..tbPatient2
SET DietID = @DietID, DietRemarks = @Remarks, isDietCounseling = ISNULL(CONVERT(bit, @Counseling), isDietCounseling)
WHERE IDNum = @IDNum;
IF @@ROWCOUNT = 0
    INSERT INTO PATIENT_DATA..tbPatient2 (IDNum, DietID, DietRemarks, isDietCounseling)
    VALUES (@IDNum, @DietID, @Remarks, CONVERT(bit, @Counseling));
