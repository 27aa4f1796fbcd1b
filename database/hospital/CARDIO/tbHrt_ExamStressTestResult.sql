-- Protocol is "0" Neptet, "1" Kattus, "2" Naughton, "3" Bruce or "4" modified Bruce
CREATE TABLE tbHrt_ExamStressTestResult (
    RequestNum varchar(12) NOT NULL PRIMARY KEY,
    Protocol varchar(2) NULL
);
