-- The code "NEW" adds one
CREATE PROCEDURE SaveNurseMarkupValues
    @MarkupID varchar(10),
    @MarkUp money,
    @Description varchar(60),
    @Status varchar(1),
    @Operation varchar(1)
AS
IF @MarkupID = 'NEW'
    INSERT INTO STATION..tbNurseMarkUp (MarkUp, Description, Status, Operation) VALUES (@MarkUp, @Description, @Status, @Operation);
ELSE
    UPDATE STATION..tbNurseMarkUp
    SET MarkUp = @MarkUp, Description = @Description, Status = @Status, Operation = @Operation
    WHERE CONVERT(varchar(10), MarkupID) = @MarkupID;
