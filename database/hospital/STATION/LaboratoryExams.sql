CREATE VIEW LaboratoryExams AS
SELECT Status, LabExam AS Description, LabExamID AS Code, LabSectionID AS sectioncode, Common
FROM BUILD_FILE..tbCoLabExam;
