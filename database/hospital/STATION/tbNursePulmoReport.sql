-- The lung tests that stations have staged for printing
CREATE TABLE tbNursePulmoReport (
    PatientName varchar(130) NULL,
    Age varchar(20) NULL,
    Classification varchar(10) NULL,
    RoomID varchar(10) NULL,
    Sex varchar(6) NULL,
    Doctor varchar(130) NULL,
    TransTime varchar(30) NULL,
    Height varchar(210) NULL,
    ResultDate varchar(30) NULL,
    Result varchar(max) NULL,
    Cardiologist varchar(130) NULL,
    IDNum varchar(10) NULL
);
