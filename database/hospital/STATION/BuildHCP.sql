-- A template without a code is new, and gets the station's next
CREATE PROCEDURE BuildHCP
    @ActivityLevel varchar(2000),
    @DietInstruction varchar(2000),
    @Treatment varchar(2000),
    @WhatToObserve varchar(2000),
    @Consideration varchar(2000),
    @Description varchar(100),
    @Status int,
    @UserID varchar(10),
    @Code varchar(10),
    @StationID varchar(6)
AS
SET NOCOUNT ON;
IF @Code = ''
BEGIN
    SET @Code = (SELECT CONVERT(varchar(10), ISNULL(MAX(CONVERT(int, Code)), 0) + 1) FROM STATION..tbHCPInterpretation WHERE StationID = @StationID);
    INSERT INTO STATION..tbHCPInterpretation (StationID, Code, Description) VALUES (@StationID, @Code, @Description);
END;

UPDATE STATION..tbHCPInterpretation
SET
    Description = @Description, Status = @Status, ActivityLevel = @ActivityLevel, DietInstruction = @DietInstruction, Treatment = @Treatment,
    WhatToObserve = @WhatToObserve, Consideration = @Consideration, UserID = @UserID
WHERE StationID = @StationID AND Code = @Code;
