-- The active dosages whose code or name begins with the key
-- Arguments: the key
-- Returns: code, name, doses in a day, in this order
-- To be fitted: tbCoDosage and its columns, and that an active dosage has the status "A"
CREATE PROCEDURE Quorvin_FindDosages
    @Key varchar(60)
AS
SELECT DosageID, Dosage, Frequency
FROM BUILD_FILE..tbCoDosage
WHERE Status = 'A' AND (Dosage LIKE @Key + '%' OR DosageID LIKE @Key + '%')
ORDER BY Frequency, Dosage;
