-- The next number of a charge slip, where each station counts for itself
CREATE TABLE tbNurseChargeSlipTerminal (
    StationID varchar(6) NOT NULL PRIMARY KEY,
    ChargeSlip int NULL
);
