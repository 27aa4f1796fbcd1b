-- Answers a referral after two minutes: in turn it is included to the bill, put on cash basis, or disapproved
CREATE PROCEDURE PlaySocialService
AS
SET NOCOUNT ON;
UPDATE STATION..tbNurseMSSReferral
SET
    Status = CASE ReferralNo % 3 WHEN 1 THEN 'I' WHEN 2 THEN 'C' ELSE 'D' END,
    Remarks = CASE ReferralNo % 3
        WHEN 1 THEN 'Indigent; the charges go to the bill.' WHEN 2 THEN 'The family can pay at the reduced rate.' ELSE 'Income above the limit.'
    END
WHERE Status = 'P' AND ReferralDate < DATEADD(minute, -2, GETDATE());

UPDATE STATION..tbNurseMSSReferral
SET
    DateApproved = GETDATE(), ScheduleDate = DATEADD(day, 2, GETDATE()), Re = 'Request for medical assistance',
    Category = CASE Status WHEN 'I' THEN 'Class D' ELSE 'Class C1' END, ApprovedBy = 'SOCIAL1'
WHERE Status IN ('I', 'C') AND DateApproved IS NULL;
