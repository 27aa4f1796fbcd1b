CREATE PROCEDURE sp_ER_InsertCardioMasterfile
    @HospNum varchar(10),
    @IDNum varchar(10),
    @ItemID varchar(10),
    @Amount money,
    @TransDate varchar(30),
    @DoctorID varchar(20),
    @UserID varchar(10),
    @RefNum varchar(20),
    @Quantity money,
    @PatientType varchar(1)
AS
INSERT INTO STATION..tbCardioMasterfile (HospNum, IDNum, ItemID, Amount, TransDate, DoctorID, UserID, RefNum, Quantity, PatientType)
VALUES (@HospNum, @IDNum, @ItemID, @Amount, @TransDate, @DoctorID, @UserID, @RefNum, @Quantity, @PatientType);
