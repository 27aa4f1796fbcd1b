-- The trial hospital's medicines and supplies in a short form, from which catalogue and stock are filled
CREATE TABLE Item (
    Code varchar(10) NOT NULL PRIMARY KEY,
    Item varchar(120) NOT NULL,
    Form varchar(60) NULL,
    Generic varchar(10) NULL,
    Price money NOT NULL
);
