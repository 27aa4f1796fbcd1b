-- Where a hospital prepares a station's discharges of one day. Our report takes its rows from Quorvin_GetStays.
CREATE PROCEDURE Nurse_dischargeList
    @StationID varchar(6),
    @Date varchar(10)
AS
SET NOCOUNT ON;
