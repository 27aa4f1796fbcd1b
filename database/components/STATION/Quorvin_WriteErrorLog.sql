-- Keeps a failure that a nurse was told of, for the IT department
-- Arguments: the user's ID, the error's text, where it happened (may be empty)
-- Returns: nothing
-- To be fitted: all columns of tbNurseErrLog; make the arguments no longer than these, or the failure is not kept
CREATE PROCEDURE Quorvin_WriteErrorLog
    @UserID varchar(10),
    @Description varchar(500),
    @Source varchar(100)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseErrLog (ModuleName, UserID, Description, Source, Transdate)
VALUES ('Quorvin', @UserID, @Description, @Source, GETDATE());
