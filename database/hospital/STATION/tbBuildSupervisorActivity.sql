-- What the nurse supervisors count
CREATE TABLE tbBuildSupervisorActivity (
    ActivityID int NOT NULL PRIMARY KEY,
    Activity varchar(200) NULL,
    Status varchar(1) NULL
);
