-- The level of care of an admission for one date and shift
CREATE TABLE tbNurseLOC (
    IDNum varchar(10) NOT NULL,
    Transdate datetime NULL,
    Shift varchar(20) NULL,
    LevelOfCare varchar(2) NULL,
    NurseID varchar(10) NULL,
    StampDate datetime NULL,
    RoomID varchar(10) NULL,
    StationID varchar(6) NULL
);
CREATE INDEX ixIDNum ON tbNurseLOC (IDNum);
