-- Status "A" is in use; Common "Y" stands on the chart's own list. RateA to RateG are the prices of the room classes,
-- RateF also that of patients with a fixed rate, RateH that of an HMO's patients. A department prices what has none.
CREATE TABLE tbCoLabExam (
    LabExamID varchar(10) NOT NULL PRIMARY KEY,
    LabExam varchar(120) NOT NULL,
    Status varchar(1) NULL,
    Common varchar(1) NULL,
    LabSectionID varchar(3) NULL,
    Stat varchar(1) NULL,
    IsProcedure bit NULL,
    OpenQuantity bit NULL,
    MaxQty float NULL,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL
);
