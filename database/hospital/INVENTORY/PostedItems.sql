-- The stock card as the patient's account sees it: what came back, returned or revoked, is negative
CREATE VIEW PostedItems AS
SELECT
    s.SequenceNumber, s.IDNum, s.TransDate, s.RefNum, s.RequestNum, s.CreditMemoNum, s.LocationID, l.Location, s.ItemID,
    RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')) AS ItemName, s.DosageID, s.UserID, s.Remarks,
    CASE WHEN l.InventoryType = 'C' THEN 1 ELSE 0 END AS IsSupply,
    CASE WHEN s.Kind IN ('C', 'D') THEN 'Returned' ELSE 'Issued' END AS Kind,
    CASE WHEN s.Kind = 'C' THEN -s.Quantity ELSE s.Quantity END AS Quantity,
    CASE WHEN s.Kind = 'C' THEN -s.Amount ELSE s.Amount END AS Amount
FROM INVENTORY..tbInvStockcard s
INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
INNER JOIN INVENTORY..tbInvLocation l ON l.LocationID = s.LocationID;
