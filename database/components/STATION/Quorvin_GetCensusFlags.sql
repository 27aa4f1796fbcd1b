-- What colours a station's patients beyond their list: who pays no balance, and who has a problem that is claimed apart
-- Arguments: station ID; from when on discharged patients are wanted too
-- Returns: IDNum, isNBB ("Y"), HasSeparateClaim (1 or 0)
-- To be fitted: tbPatient (DcrDate, RoomID)
CREATE PROCEDURE Quorvin_GetCensusFlags
    @StationID varchar(6),
    @DischargedSince datetime
AS
SELECT
    p.IDNum,
    STATION.dbo.fn_NBBPatientFilter(p.IDNum) AS isNBB,
    CASE
        WHEN
            EXISTS (
                SELECT 1
                FROM STATION..tbPatientProblem a
                INNER JOIN BUILD_FILE..tbPatientProblem b ON b.PPCode = a.PPCode
                WHERE a.IDNum = p.IDNum AND b.AllowSeparateClaim = '1'
            )
            THEN 1
        ELSE 0
    END AS HasSeparateClaim
FROM PATIENT_DATA..tbPatient p
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
WHERE r.StationID = @StationID AND (p.DcrDate IS NULL OR p.DcrDate >= @DischargedSince);
