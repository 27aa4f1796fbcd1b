-- What the departments without a catalogue of their own charge for
CREATE TABLE tbCoOtherRevenue (
    OtherSectionID varchar(2) NOT NULL,
    OtherRevenueID varchar(10) NOT NULL,
    OtherRevenue varchar(120) NOT NULL,
    SectionID varchar(4) NULL,
    Status varchar(1) NULL,
    FixRate varchar(1) NULL,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL,
    RateI money NULL,
    PRIMARY KEY (OtherSectionID, OtherRevenueID)
);
