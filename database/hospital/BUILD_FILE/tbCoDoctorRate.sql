-- What a doctor without fees of his own asks in each class
CREATE TABLE tbCoDoctorRate (
    DoctorID varchar(20) NOT NULL,
    RateClass varchar(2) NOT NULL,
    Amount money NULL,
    PRIMARY KEY (DoctorID, RateClass)
);
