CREATE PROCEDURE sp_Nurse_PrintAssessment
    @RefNum varchar(20)
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbNurseAssessPrint WHERE RefNum = @RefNum;
INSERT INTO STATION..tbNurseAssessPrint (RefNum, RevenueID, ItemID, Description, Quantity, Amount)
SELECT Refnum, RevenueID, ItemID, Description, Quantity, Amount
FROM BILLING..tbCashAssessment
WHERE Refnum = @RefNum AND ISNULL(RecordStatus, '') <> 'R';
