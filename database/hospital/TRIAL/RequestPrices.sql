-- What each request costs: as it was sent, or at the rate of the patient's room, or 950 where no price list has it
CREATE VIEW RequestPrices AS
SELECT
    c.RequestNum,
    COALESCE(
        c.Amount,
        c.Quantity * CASE b.RoomClassID WHEN 'B' THEN e.RateB WHEN 'C' THEN e.RateC WHEN 'D' THEN e.RateD WHEN 'E' THEN e.RateE ELSE e.RateA END,
        950
    ) AS Price
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom b ON b.RoomID = p.RoomID
LEFT JOIN BUILD_FILE..ExamRates e ON e.RevenueID = c.RevenueID AND e.ExamID = c.ItemID;
