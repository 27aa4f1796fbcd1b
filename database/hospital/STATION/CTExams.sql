CREATE VIEW CTExams AS
SELECT Status, CTExam AS Description, CTExamID AS Code
FROM BUILD_FILE..tbCoCTExam;
