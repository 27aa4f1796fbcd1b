CREATE TABLE tbCoAdmissionType (
    AdmissionTypeID varchar(4) NOT NULL PRIMARY KEY,
    AdmissionType varchar(40) NOT NULL
);
