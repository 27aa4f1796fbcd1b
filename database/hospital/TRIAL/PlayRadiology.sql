-- Writes the readings of the five imaging sections
CREATE PROCEDURE PlayRadiology
AS
SET NOCOUNT ON;
INSERT INTO RADIOLOGY..tbXRResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, RichText FROM TRIAL..Answer
WHERE RevenueID = 'XR' AND RequestNum NOT IN (SELECT RequestNum FROM RADIOLOGY..tbXRResult);

INSERT INTO RADIOLOGY..tbUlResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, RichText FROM TRIAL..Answer
WHERE RevenueID = 'US' AND RequestNum NOT IN (SELECT RequestNum FROM RADIOLOGY..tbUlResult);

INSERT INTO RADIOLOGY..tbCTResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, RichText FROM TRIAL..Answer
WHERE RevenueID = 'CT' AND RequestNum NOT IN (SELECT RequestNum FROM RADIOLOGY..tbCTResult);

INSERT INTO RADIOLOGY..tbMRIResult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, RichText FROM TRIAL..Answer
WHERE RevenueID = 'MI' AND RequestNum NOT IN (SELECT RequestNum FROM RADIOLOGY..tbMRIResult);

INSERT INTO RADIOLOGY..tbobulresult (RequestNum, ItemCode, Interpretation)
SELECT RequestNum, ItemID, RichText FROM TRIAL..Answer
WHERE RevenueID = 'WC' AND RequestNum NOT IN (SELECT RequestNum FROM RADIOLOGY..tbobulresult);
