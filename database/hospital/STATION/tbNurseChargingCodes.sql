-- The departments that each station may charge for
CREATE TABLE tbNurseChargingCodes (
    StationID varchar(6) NOT NULL,
    RevenueID varchar(2) NOT NULL,
    Position int NOT NULL,
    PRIMARY KEY (StationID, RevenueID)
);
