-- The members of a laboratory profile; nothing when the code is a single examination
CREATE PROCEDURE sp_Nurse_Get_ProfileList
    @ProfileID varchar(10)
AS
SELECT e.LabExamID AS ExamID, e.LabExam AS ExamName, p.ProfileID, n.LabExam AS ProfileName
FROM BUILD_FILE..tbCoLabProfile p
INNER JOIN BUILD_FILE..tbCoLabExam e ON e.LabExamID = p.LabExamID
INNER JOIN BUILD_FILE..tbCoLabExam n ON n.LabExamID = p.ProfileID
WHERE p.ProfileID = @ProfileID
ORDER BY e.LabExam;
