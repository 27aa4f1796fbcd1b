CREATE PROCEDURE Nurse_Save_CourseWard
    @IDNum varchar(10),
    @Action varchar(max),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
IF EXISTS (SELECT 1 FROM STATION..tbCourseWard WHERE IDNum = @IDNum)
    UPDATE STATION..tbCourseWard SET ACTION = @Action, UserID = @UserID, TransDate = GETDATE() WHERE IDNum = @IDNum;
ELSE
    INSERT INTO STATION..tbCourseWard (IDNum, ACTION, UserID, TransDate) VALUES (@IDNum, @Action, @UserID, GETDATE());
