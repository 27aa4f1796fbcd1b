-- Draws the number of a credit memo. It runs in the caller's transaction, which holds the counter from the UPDATE on.
-- Arguments: none
-- Returns: CreditMemo; no row without a counter
-- To be fitted: tbInvCounter and its columns, and the form of the number
CREATE PROCEDURE Quorvin_DrawCreditMemo
AS
SET NOCOUNT ON;
UPDATE INVENTORY..tbInvCounter SET CreditMemo = ISNULL(CreditMemo, 1) + 1;
SELECT 'CM' + CONVERT(varchar(10), CreditMemo - 1) AS CreditMemo FROM INVENTORY..tbInvCounter;
