CREATE VIEW HSExams AS
SELECT Status, HSExam AS Description, HSExamID AS Code
FROM BUILD_FILE..tbCoHSExam;
