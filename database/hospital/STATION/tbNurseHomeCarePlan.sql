-- One plan for an admission. DescriptionID is the code of the template that it was started from.
CREATE TABLE tbNurseHomeCarePlan (
    IDNum varchar(10) NOT NULL PRIMARY KEY,
    PatientName varchar(130) NULL,
    Age varchar(20) NULL,
    PlanDate datetime NULL,
    ActivityLevel varchar(2000) NULL,
    DietInstruction varchar(2000) NULL,
    Treatment varchar(2000) NULL,
    WhatToObserve varchar(2000) NULL,
    Consideration varchar(2000) NULL,
    DescriptionID varchar(10) NULL,
    DocName varchar(100) NULL,
    DocDate datetime NULL,
    ReceivedBy varchar(100) NULL,
    ReceivedDate datetime NULL,
    GuardianName varchar(100) NULL,
    DischargeNurse varchar(100) NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL
);
