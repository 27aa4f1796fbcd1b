CREATE VIEW XrayExams AS
SELECT Status, XrayExam AS Description, XrayExamID AS Code, Common
FROM BUILD_FILE..tbCoXrayExam;
