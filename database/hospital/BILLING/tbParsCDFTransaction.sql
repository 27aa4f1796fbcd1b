-- What was paid into a person's fund, and how much of it billing has drawn
CREATE TABLE tbParsCDFTransaction (
    TransNum int IDENTITY(1, 1) PRIMARY KEY,
    HospNum varchar(10) NOT NULL,
    Amount money NULL,
    Utilized money NULL
);
