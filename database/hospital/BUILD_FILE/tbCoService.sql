-- The clinical services that a patient is sent to after the discharge
CREATE TABLE tbCoService (
    ServiceID varchar(10) NOT NULL PRIMARY KEY,
    Service varchar(60) NOT NULL,
    Status varchar(1) NULL
);
