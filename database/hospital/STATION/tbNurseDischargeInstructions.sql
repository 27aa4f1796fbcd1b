-- The sheet that a patient takes home, one for an admission. CheckUpInOn is a date or words: "after 1 week, OPD".
CREATE TABLE tbNurseDischargeInstructions (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    IDNum varchar(10) NOT NULL,
    Instructions varchar(4000) NULL,
    Medications varchar(4000) NULL,
    CheckUpTo varchar(100) NULL,
    CheckUpInOn varchar(100) NULL,
    Diet varchar(200) NULL,
    FoodAllergy varchar(200) NULL,
    DrugAllergy varchar(200) NULL,
    AgencyReferral varchar(200) NULL,
    Activity varchar(200) NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL,
    EditedBy varchar(10) NULL,
    EditDate datetime NULL
);
CREATE INDEX ixIDNum ON tbNurseDischargeInstructions (IDNum);
