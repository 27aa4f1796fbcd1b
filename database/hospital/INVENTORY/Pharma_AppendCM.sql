CREATE PROCEDURE Pharma_AppendCM
    @strUserID varchar(10),
    @strRefNum varchar(20),
    @strDescription varchar(90),
    @intQuantity float,
    @monQuantity money,
    @strChargeSlip varchar(20),
    @intQtyIssued int,
    @strIdNum varchar(10)
AS
INSERT INTO INVENTORY..tbPharmaCMPrint (UserID, IDNum, RefNum, ChargeSlip, Description, Quantity, QuantityIssued, Amount)
VALUES (@strUserID, @strIdNum, @strRefNum, @strChargeSlip, @strDescription, @intQuantity, @intQtyIssued, @monQuantity);
