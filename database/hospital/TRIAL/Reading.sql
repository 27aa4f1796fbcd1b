-- What the trial hospital's departments answer. The row without an ItemID stands for all other examinations of its
-- department. Findings names the rows of TRIAL..Finding that go with it.
CREATE TABLE Reading (
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    FormType varchar(1) NOT NULL,
    EchoClassification varchar(1) NOT NULL,
    ReaderID varchar(1) NOT NULL,
    Findings varchar(4) NOT NULL,
    Description varchar(300) NOT NULL,
    Impression varchar(200) NOT NULL,
    PRIMARY KEY (RevenueID, ItemID)
);
