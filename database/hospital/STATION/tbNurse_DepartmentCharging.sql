-- The requests of each user's last posting, for the departments that charge at once
CREATE TABLE tbNurse_DepartmentCharging (
    UserID varchar(10) NOT NULL,
    RequestNum int NOT NULL,
    PRIMARY KEY (UserID, RequestNum)
);
