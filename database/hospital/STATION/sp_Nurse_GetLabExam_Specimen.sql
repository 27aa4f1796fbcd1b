CREATE PROCEDURE sp_Nurse_GetLabExam_Specimen
    @LabExamID varchar(10)
AS
SELECT s.SpecimenID AS Code, s.Specimen AS Description
FROM BUILD_FILE..tbCoLabSpecimenExam e
INNER JOIN BUILD_FILE..tbCoLabSpecimen s ON s.SpecimenID = e.SpecimenID
WHERE e.LabExamID = @LabExamID
ORDER BY s.Specimen;
