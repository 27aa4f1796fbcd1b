-- One row for each diet that Nurse_AppendDiet took with this moment and this nurse's name.
-- It tells a station that lost its connection whether its save arrived.
-- Arguments: admission number, the moment as text, the nurse's name
-- Returns: any one column
-- To be fitted: tbNurseDiet with all its columns
CREATE PROCEDURE Quorvin_FindPostedDiet
    @IDNum varchar(10),
    @Moment varchar(30),
    @PostedBy varchar(120)
AS
SELECT TransNum
FROM STATION..tbNurseDiet
WHERE
    IDNum = @IDNum AND PostedBy = @PostedBy
    -- also where the column keeps its moments to the minute, and so rounds them
    AND TransDate BETWEEN DATEADD(second, -30, CONVERT(datetime, @Moment, 101)) AND DATEADD(second, 30, CONVERT(datetime, @Moment, 101));
