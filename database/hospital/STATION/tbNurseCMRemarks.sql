-- Standard reasons; those of kind 7 are for credit memos
CREATE TABLE tbNurseCMRemarks (
    Code varchar(6) NOT NULL PRIMARY KEY,
    Kind int NOT NULL,
    Remarks varchar(100) NOT NULL
);
