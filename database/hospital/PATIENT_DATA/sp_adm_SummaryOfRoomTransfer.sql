-- Where a hospital prepares the transfers of one admission. Our report takes its rows from Quorvin_GetStays.
CREATE PROCEDURE sp_adm_SummaryOfRoomTransfer
    @IDNum varchar(10)
AS
SET NOCOUNT ON;
