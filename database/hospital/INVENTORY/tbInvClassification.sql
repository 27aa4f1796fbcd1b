CREATE TABLE tbInvClassification (
    ClassificationID varchar(10) NOT NULL PRIMARY KEY,
    Classification varchar(60) NOT NULL
);
