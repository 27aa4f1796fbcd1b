-- A doctor's own fees; Status 1 is active
CREATE TABLE tbCoDoctorBill (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    DoctorID varchar(20) NOT NULL,
    Description varchar(80) NULL,
    Amount money NULL,
    Status int NULL
);
