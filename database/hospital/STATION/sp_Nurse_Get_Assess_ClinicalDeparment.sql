-- The departments that the account does not cover, and the pharmacy while it has a credit limit. With @All, every
-- clinical department, oxygen and doctors' fees.
CREATE PROCEDURE sp_Nurse_Get_Assess_ClinicalDeparment
    @IDNum varchar(10),
    @All bit
AS
DECLARE @hasLimit int = (SELECT COUNT(*) FROM STATION..tbNurseSetup WHERE Field = 'UsePHCreditLimit' AND value = '1' AND status = '1');
SELECT r.RevenueID, r.ItemName
FROM BUILD_FILE..tbCoRevenueCode r
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = @IDNum
WHERE
    r.RevenueID IN ('LB', 'XR', 'US', 'CT', 'HS', 'NU', 'PT', 'PA', 'PH', 'CS', 'OX', 'MD')
    AND (
        @All = 1
        OR (r.RevenueID = 'PH' AND @hasLimit > 0)
        OR (r.RevenueID NOT IN ('OX', 'MD') AND ISNULL(
            CASE r.RevenueID
                WHEN 'LB' THEN p.OkeyLab WHEN 'XR' THEN p.OkeyXray WHEN 'US' THEN p.OkeyUltra WHEN 'CT' THEN p.OkeyCT
                WHEN 'HS' THEN p.OkeyHS WHEN 'NU' THEN p.OkeyNU WHEN 'PT' THEN p.OkeyPT WHEN 'PA' THEN p.OkeyRTS
                WHEN 'PH' THEN p.OkeyPH WHEN 'CS' THEN p.OkeyCS
            END, 0) = 0)
    )
ORDER BY CHARINDEX(r.RevenueID, 'LB XR US CT HS NU PT PA PH CS OX MD');
