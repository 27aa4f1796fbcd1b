-- Where a hospital prepares a station's census of one day. Our report takes its rows from Quorvin_GetStays.
CREATE PROCEDURE sp_Adm_CensusByStation
    @Date varchar(10),
    @StationID varchar(6)
AS
SET NOCOUNT ON;
