CREATE PROCEDURE SearchNurseMarkup
    @MarkupID varchar(10)
AS
SELECT MarkupID, MarkUp, Description, Status, Operation FROM STATION..tbNurseMarkUp WHERE CONVERT(varchar(10), MarkupID) = @MarkupID;
