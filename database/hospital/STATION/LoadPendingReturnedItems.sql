-- An admission's return requests, the latest first
CREATE PROCEDURE LoadPendingReturnedItems
    @IDNum varchar(10)
AS
SELECT
    c.RequestDate, c.ChargeSlip, c.ItemID, RTRIM(ISNULL(i.ItemName, c.ItemID) + ' ' + ISNULL(i.Description, '')) AS Description,
    c.Quantity, c.Amount,
    CASE ISNULL(c.RecordStatus, '') WHEN '' THEN 'PENDING' WHEN 'R' THEN 'REVOKED' ELSE 'POSTED' END AS Status, c.CreditMemo
FROM INVENTORY..tbPharmaCommunication c
LEFT JOIN INVENTORY..tbInvMaster i ON i.ItemID = c.ItemID
WHERE c.IDNum = @IDNum AND ISNULL(c.RecordStatus, '') <> 'D'
ORDER BY c.TransNum DESC;
