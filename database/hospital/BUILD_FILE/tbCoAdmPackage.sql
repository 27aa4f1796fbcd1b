CREATE TABLE tbCoAdmPackage (
    PackageID varchar(6) NOT NULL PRIMARY KEY,
    Package varchar(60) NOT NULL
);
