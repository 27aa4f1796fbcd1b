-- The trial hospital's examinations in a short form, from which the departments' catalogues are filled
CREATE TABLE Exam (
    Department varchar(2) NOT NULL,
    Section varchar(3) NOT NULL,
    Code varchar(4) NOT NULL,
    Exam varchar(120) NOT NULL,
    Price money NULL,
    Specimens varchar(30) NOT NULL,
    Common varchar(1) NOT NULL,
    PRIMARY KEY (Department, Code)
);
