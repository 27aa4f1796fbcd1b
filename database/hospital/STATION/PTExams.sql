CREATE VIEW PTExams AS
SELECT Status, PTExam AS Description, PTExamID AS Code
FROM BUILD_FILE..tbCoPTExam;
