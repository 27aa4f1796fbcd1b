-- The locations at which a station keeps stock
CREATE TABLE tbInvStationLocation (
    StationID varchar(6) NOT NULL,
    LocationID varchar(4) NOT NULL,
    PRIMARY KEY (StationID, LocationID)
);
