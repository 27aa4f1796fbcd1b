-- The departments that the chart lists beside laboratory, x-ray and ultrasound
CREATE VIEW OtherExams AS
SELECT RevenueID, ItemName
FROM BUILD_FILE..tbCoRevenueCode
WHERE RevenueID IN ('AU', 'CT', 'EN', 'HS', 'MI', 'NE', 'NU', 'PA', 'PT', 'WC');
