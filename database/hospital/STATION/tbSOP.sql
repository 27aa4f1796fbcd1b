-- The hospital's standard operating procedures
CREATE TABLE tbSOP (
    SOPCode varchar(20) NOT NULL PRIMARY KEY,
    SOPTitle varchar(200) NULL,
    QPNumber varchar(20) NULL,
    SOPDescription varchar(max) NULL,
    Department varchar(60) NULL
);
