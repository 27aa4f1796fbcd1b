CREATE VIEW UltraExams AS
SELECT Status, UltraExam AS Description, UltraExamID AS Code, Common
FROM BUILD_FILE..tbCoUltraExam;
