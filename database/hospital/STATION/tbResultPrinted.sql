-- The verified results that their station has printed
CREATE TABLE tbResultPrinted (
    RequestNum int NOT NULL PRIMARY KEY,
    PrintDate datetime NOT NULL
);
