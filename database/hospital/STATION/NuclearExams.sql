CREATE VIEW NuclearExams AS
SELECT Status, NuclearExam AS Description, NucExamID AS Code
FROM BUILD_FILE..tbCoNucExam;
