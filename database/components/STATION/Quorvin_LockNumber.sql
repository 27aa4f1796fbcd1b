-- Keeps other stations from saving under a slip number, or under any other name, until the caller's transaction ends
-- Arguments: the number or name
-- Returns: nothing; it fails when the lock is not granted
-- To be fitted: nothing
CREATE PROCEDURE Quorvin_LockNumber
    @Number varchar(40)
AS
SET NOCOUNT ON;
DECLARE @resource varchar(60) = 'Quorvin ' + UPPER(@Number);
DECLARE @answer int;
EXEC @answer = sp_getapplock @Resource = @resource, @LockMode = 'Exclusive', @LockOwner = 'Transaction', @LockTimeout = 30000;
IF @answer < 0
BEGIN
    RAISERROR('Another station is saving the same at this moment. Please try again.', 16, 1);
    RETURN;
END;
