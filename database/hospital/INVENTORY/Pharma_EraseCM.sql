CREATE PROCEDURE Pharma_EraseCM
    @strID varchar(10),
    @strIdNum varchar(10),
    @strRefNum varchar(20)
AS
DELETE FROM INVENTORY..tbPharmaCMPrint WHERE UserID = @strID AND IDNum = @strIdNum AND RefNum = @strRefNum;
