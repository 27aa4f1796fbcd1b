-- Each examination with a price for every rate class
CREATE VIEW PricedExam AS
SELECT
    Department, Section, Code, Exam, Common, Price AS RateA, ROUND(Price * 1.1, 0) AS RateB, ROUND(Price * 1.2, 0) AS RateC,
    ROUND(Price * 1.25, 0) AS RateD, ROUND(Price * 1.3, 0) AS RateE, ROUND(Price * 0.8, 0) AS RateF,
    ROUND(Price * 1.35, 0) AS RateG, ROUND(Price * 0.95, 0) AS RateH
FROM TRIAL..Exam;
