-- Who gets his dialysis bags from the insurer's first Z-package
CREATE TABLE tbFirstPackagePatient (
    HospNum varchar(10) NOT NULL PRIMARY KEY,
    LastTransaction datetime NULL
);
