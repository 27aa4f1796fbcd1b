-- The templates for home care plans. Each station counts its own codes; Status 1 is active.
CREATE TABLE tbHCPInterpretation (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    StationID varchar(6) NOT NULL,
    Code varchar(10) NOT NULL,
    Description varchar(100) NOT NULL,
    Status int NULL,
    ActivityLevel varchar(2000) NULL,
    DietInstruction varchar(2000) NULL,
    Treatment varchar(2000) NULL,
    WhatToObserve varchar(2000) NULL,
    Consideration varchar(2000) NULL,
    UserID varchar(10) NULL
);
CREATE INDEX ixStationID ON tbHCPInterpretation (StationID);
