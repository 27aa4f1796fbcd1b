CREATE PROCEDURE Lab_CleanUp_tbLabRequestForm
    @UserID varchar(10)
AS
DELETE FROM LABORATORY..tbLabRequestForm WHERE UserID = @UserID;
