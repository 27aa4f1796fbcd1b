-- The latest assessment of today of one item, in either window for assessments, without the revoked ones
-- Arguments: admission number, department, item
-- Returns: Moment; no row where there is none
-- To be fitted: tbCashAssessment (IDNum, RevenueID, ItemID, TransDate), and how it marks a revoked line
CREATE PROCEDURE Quorvin_GetLastAssessment
    @IDNum varchar(10),
    @RevenueID varchar(3),
    @ItemID varchar(10)
AS
SELECT TOP 1 TransDate AS Moment
FROM BILLING..tbCashAssessment
WHERE
    IDNum = @IDNum AND RevenueID = @RevenueID AND ItemID = @ItemID AND ISNULL(RecordStatus, '') <> 'R'
    AND CONVERT(varchar(8), TransDate, 112) = CONVERT(varchar(8), GETDATE(), 112)
ORDER BY TransDate DESC;
