-- The electrocardiograms that stations have staged for printing
CREATE TABLE tbNurseECGReport (
    Rhythm varchar(210) NULL,
    Atrial varchar(210) NULL,
    Ventric varchar(210) NULL,
    PWave varchar(210) NULL,
    PRInterval varchar(210) NULL,
    QRS varchar(210) NULL,
    STSegment varchar(210) NULL,
    TWave varchar(210) NULL,
    QTInterval varchar(210) NULL,
    Interpretation varchar(max) NULL,
    PatientName varchar(130) NULL,
    IDNum varchar(10) NULL,
    Age varchar(20) NULL,
    ResultDate varchar(30) NULL,
    ExamTime varchar(30) NULL,
    RoomID varchar(10) NULL,
    Doctor varchar(130) NULL,
    Cardiologist varchar(130) NULL,
    ResidentID varchar(30) NULL,
    BP varchar(210) NULL,
    WT varchar(210) NULL
);
