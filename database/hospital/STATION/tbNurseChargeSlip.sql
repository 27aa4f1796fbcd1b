-- One row for all stations: the next number of a charge slip, of a slip in the prefixed form, and of an assessment
CREATE TABLE tbNurseChargeSlip (
    ChargeSlip int NULL,
    IChargeSlip int NULL,
    AssessNum int NULL
);
