-- The active clinical services whose code or name begins with the key
-- Arguments: the key
-- Returns: code, name, in this order
-- To be fitted: tbCoService and its columns, and that an active service has the status "A"
CREATE PROCEDURE Quorvin_FindServices
    @Key varchar(60)
AS
SELECT ServiceID, Service
FROM BUILD_FILE..tbCoService
WHERE Status = 'A' AND (Service LIKE @Key + '%' OR ServiceID LIKE @Key + '%')
ORDER BY Service;
