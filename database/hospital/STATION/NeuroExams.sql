CREATE VIEW NeuroExams AS
SELECT Status, OtherRevenue AS Description, OtherRevenueID AS Code
FROM BUILD_FILE..tbCoOtherRevenue
WHERE OtherSectionID = 'NE';
