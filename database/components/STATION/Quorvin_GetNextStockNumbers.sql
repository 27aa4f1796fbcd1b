-- The numbers that the next credit memo and the next adjustment slip would get; nothing is drawn
-- Arguments: none
-- Returns: CreditMemo, AdjustmentSlip; no row without a counter
-- To be fitted: tbInvCounter and its columns, and the form of the numbers
CREATE PROCEDURE Quorvin_GetNextStockNumbers
AS
SELECT
    'CM' + CONVERT(varchar(10), ISNULL(CreditMemo, 1)) AS CreditMemo,
    'AJ' + CONVERT(varchar(10), ISNULL(AdjustmentSlip, 1)) AS AdjustmentSlip
FROM INVENTORY..tbInvCounter;
