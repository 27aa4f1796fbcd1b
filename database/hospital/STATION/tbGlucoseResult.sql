-- Bedside glucose, one row for each charge slip. ResultStatus is "S" for saved and "V" for validated.
CREATE TABLE tbGlucoseResult (
    IDNo varchar(10) NOT NULL,
    RefNo varchar(20) NOT NULL,
    Result varchar(40) NULL,
    Unit varchar(40) NULL,
    NormalVal varchar(40) NULL,
    Remarks varchar(max) NULL,
    PerformedBy varchar(130) NULL,
    validatedBy varchar(130) NULL,
    DatePerformed datetime NULL,
    DateValidated datetime NULL,
    UserID varchar(10) NULL,
    ResultStatus varchar(1) NULL,
    ResultDate datetime NULL,
    PRIMARY KEY (IDNo, RefNo)
);
