-- Operation "*" adds that share of the price, "+" that amount
CREATE TABLE tbNurseMarkUp (
    MarkupID int IDENTITY(1, 1) PRIMARY KEY,
    MarkUp money NULL,
    Description varchar(60) NULL,
    Status varchar(1) NULL,
    Operation varchar(1) NULL
);
