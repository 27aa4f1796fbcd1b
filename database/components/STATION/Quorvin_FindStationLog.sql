-- The row that Quorvin_WriteStationLog wrote under this number. It tells a station that lost its connection whether its save arrived.
-- A server that was started anew may give the number of an undone row once more, to another patient's.
-- Arguments: the row's number, admission number, user ID
-- Returns: any one column
-- To be fitted: tbStationLogs (TransNum), which needs an index: a search through the table would wait for other stations' saves
CREATE PROCEDURE Quorvin_FindStationLog
    @TransNum bigint,
    @IDNum varchar(10),
    @UserID varchar(10)
AS
SELECT TransNum FROM STATION..tbStationLogs WHERE TransNum = @TransNum AND Idnum = @IDNum AND UserID = @UserID;
