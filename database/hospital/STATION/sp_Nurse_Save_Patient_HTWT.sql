CREATE PROCEDURE sp_Nurse_Save_Patient_HTWT
    @IDNum varchar(10),
    @Height varchar(20),
    @Weight varchar(20)
AS
SET NOCOUNT ON;
IF @IDNum LIKE '%B'
BEGIN
    UPDATE PATIENT_DATA..tbOutpatientHistory SET Height = @Height, Weight = @Weight WHERE IDNum = @IDNum;
    IF @@ROWCOUNT = 0
        INSERT INTO PATIENT_DATA..tbOutpatientHistory (IDNum, Height, Weight) VALUES (@IDNum, @Height, @Weight);
    RETURN;
END;

UPDATE PATIENT_DATA..tbPatientHistory SET Height = @Height, Weight = @Weight WHERE IDNum = @IDNum;
IF @@ROWCOUNT = 0
    INSERT INTO PATIENT_DATA..tbPatientHistory (IDNum, Height, Weight) VALUES (@IDNum, @Height, @Weight);
