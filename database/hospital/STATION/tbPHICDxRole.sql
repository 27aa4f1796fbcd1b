-- What a doctor is to the insurer. Status "Y" is active; RoleColor is a number with red in its low byte.
CREATE TABLE tbPHICDxRole (
    RoleID varchar(4) NOT NULL PRIMARY KEY,
    Role varchar(40) NOT NULL,
    RoleColor varchar(10) NULL,
    Status varchar(1) NULL
);
