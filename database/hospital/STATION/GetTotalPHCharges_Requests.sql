-- What the pharmacy has charged an admission, less what came back, with what it is still asked for
CREATE PROCEDURE GetTotalPHCharges_Requests
    @IDNum varchar(10)
AS
SELECT
    ISNULL((SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE IDNum = @IDNum AND RevenueID IN ('PH', 'PC')), 0)
    + ISNULL(
        (
            SELECT SUM(Amount) FROM STATION..tbNurseCommunicationFile
            WHERE IDNum = @IDNum AND RevenueID = 'PH' AND ISNULL(RecordStatus, '') = ''
        ), 0
    ) AS TotalPH;
