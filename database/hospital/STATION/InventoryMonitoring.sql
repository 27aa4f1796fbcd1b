-- A hospital prepares the report of a location's stock here. The trial hospital has nothing to prepare.
CREATE PROCEDURE InventoryMonitoring
    @LocationID varchar(4),
    @From varchar(10),
    @To varchar(10)
AS
SET NOCOUNT ON;
