-- The stewardship notices that were printed; GenericID is the number of the request
CREATE TABLE tb6thDayABPrintLog (
    IDNum varchar(10) NOT NULL,
    ExpirationDate datetime NULL,
    GenericID varchar(12) NOT NULL,
    DateTimePrinted datetime NOT NULL,
    PrintedBy varchar(10) NULL,
    HostName varchar(40) NULL
);
CREATE INDEX ixGeneric ON tb6thDayABPrintLog (GenericID);
