-- The trial hospital's patients in a short form, from which its other tables are filled
CREATE TABLE Patient (
    No int NOT NULL PRIMARY KEY,
    LastName varchar(40) NOT NULL,
    FirstName varchar(40) NOT NULL,
    MiddleName varchar(40) NULL,
    Sex varchar(1) NOT NULL,
    Age int NOT NULL,
    RoomID varchar(10) NOT NULL,
    Hours int NOT NULL,
    DoctorID varchar(20) NOT NULL,
    State varchar(12) NOT NULL,
    Diagnosis varchar(100) NOT NULL,
    Complaint varchar(100) NOT NULL
);
