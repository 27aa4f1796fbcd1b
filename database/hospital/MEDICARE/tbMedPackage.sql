-- What the insurer pays for a case, PF of it to the doctors. The percentages hold for a second case rate at 50 percent.
CREATE TABLE tbMedPackage (
    PackageID varchar(10) NOT NULL PRIMARY KEY,
    Package varchar(100) NOT NULL,
    Amount money NULL,
    PF money NULL,
    isAllowSecondCR bit NULL,
    CaseRatePercentage int NULL,
    HCIPercentage int NULL,
    PFPercentage int NULL
);
