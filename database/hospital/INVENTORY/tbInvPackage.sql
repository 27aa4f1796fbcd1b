-- The price, for each rate class, of an item that is a package; its code ends in "P"
CREATE TABLE tbInvPackage (
    PackageID varchar(10) NOT NULL PRIMARY KEY,
    RateA money NULL,
    RateB money NULL,
    RateC money NULL,
    RateD money NULL,
    RateE money NULL,
    RateF money NULL,
    RateG money NULL,
    RateH money NULL
);
