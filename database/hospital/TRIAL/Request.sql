-- What the trial hospital's stations have asked of other departments. State is "X" for processed, "A" for
-- answered as well, empty for pending; Every 3 is for each third patient, 0 for those who shall have something pending.
CREATE TABLE Request (
    No int NOT NULL PRIMARY KEY,
    RevenueID varchar(2) NOT NULL,
    ItemID varchar(10) NOT NULL,
    Description varchar(120) NOT NULL,
    Dosage varchar(40) NOT NULL,
    Quantity int NOT NULL,
    Hours int NOT NULL,
    State varchar(1) NOT NULL,
    Every int NOT NULL,
    Remarks varchar(100) NOT NULL
);
