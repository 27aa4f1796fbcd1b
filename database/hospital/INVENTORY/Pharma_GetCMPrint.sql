-- The lines of a credit memo; quantities and amounts are negative
CREATE PROCEDURE Pharma_GetCMPrint
    @IDNum varchar(10),
    @CreditMemo varchar(20)
AS
SELECT
    p.Location AS DispenserName, ISNULL(u.LastName + ', ' + ISNULL(u.FirstName, ''), p.UserID) AS Encoder, p.ItemID, p.Quantity,
    p.Amount, p.RefNum AS REFNUM
FROM INVENTORY..PostedItems p
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = p.UserID
WHERE p.IDNum = @IDNum AND p.CreditMemoNum = @CreditMemo
ORDER BY p.SequenceNumber;
