-- Every department's examinations and their prices
CREATE VIEW ExamRates AS
SELECT 'LB' AS RevenueID, LabExamID AS ExamID, LabExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoLabExam
UNION ALL
SELECT 'XR' AS RevenueID, XrayExamID AS ExamID, XrayExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoXrayExam
UNION ALL
SELECT 'US' AS RevenueID, UltraExamID AS ExamID, UltraExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoUltraExam
UNION ALL
SELECT 'CT' AS RevenueID, CTExamID AS ExamID, CTExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoCTExam
UNION ALL
SELECT 'HS' AS RevenueID, HSExamID AS ExamID, HSExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoHSExam
UNION ALL
SELECT 'NU' AS RevenueID, NucExamID AS ExamID, NuclearExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoNucExam
UNION ALL
SELECT 'PT' AS RevenueID, PTExamID AS ExamID, PTExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoPTExam
UNION ALL
SELECT 'PA' AS RevenueID, RTSExamID AS ExamID, RTSExam AS Exam, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoRTSExam
UNION ALL
SELECT OtherSectionID, OtherRevenueID, OtherRevenue, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM BUILD_FILE..tbCoOtherRevenue;
