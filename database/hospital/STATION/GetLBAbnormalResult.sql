-- The panic values of the station's patients, until their result was printed as a panic value. A result that has come
-- in since then waits for its own print.
CREATE PROCEDURE GetLBAbnormalResult
    @StationID varchar(6)
AS
SELECT
    b.HospNum,
    b.IDNum,
    m.LastName,
    m.FirstName,
    m.MiddleName,
    b.Reference,
    v.Exam,
    v.PanicValue,
    v.Result,
    v.Unit,
    b.ResultDate,
    b.RequestNum
FROM LABORATORY..tbLabResult v
INNER JOIN LABORATORY..tbLabLogBook b ON b.RequestNum = v.RequestNum
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = b.IDNum
INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = p.HospNum
WHERE
    v.isPanic = 1
    AND (b.PanicPrintDate IS NULL OR b.ResultDate > b.PanicPrintDate)
    AND r.StationID = @StationID
    AND p.DcrDate IS NULL
ORDER BY b.ResultDate DESC, v.LineNum;
