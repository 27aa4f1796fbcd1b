-- The finished admissions behind the statistics, in a short form. Model is the number of a present patient, who lends
-- first name, sex, age, doctor and diagnosis.
CREATE TABLE PastAdmission (
    No int NOT NULL PRIMARY KEY,
    Model int NOT NULL,
    Admitted datetime NOT NULL,
    Discharged datetime NOT NULL,
    FirstRoomID varchar(10) NULL,
    LastRoomID varchar(10) NULL,
    Moved datetime NULL
);
