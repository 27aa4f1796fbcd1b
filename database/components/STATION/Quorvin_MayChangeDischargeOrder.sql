-- A discharge order may be changed until it is sent. A doctor may change a case-rate order for 24 hours more,
-- while the account is open.
-- Arguments: admission number, user ID
-- Returns: 1 or 0
-- To be fitted: tbNurseDischargeNotice (TransDate as the moment of the sending, the states "S" and "R"), tbPatient (BillingDate);
--   the doctor's time limit
CREATE FUNCTION Quorvin_MayChangeDischargeOrder (@IDNum varchar(10), @UserID varchar(10))
RETURNS int
AS
BEGIN
    RETURN CASE
        WHEN NOT EXISTS (SELECT 1 FROM STATION..tbNurseDischargeNotice WHERE IDNum = @IDNum AND ISNULL(RecordStatus, '') NOT IN ('', 'S', 'R')) THEN 1
        WHEN
            STATION.dbo.Quorvin_IsDoctorUser(@UserID) = 1
            AND EXISTS (SELECT 1 FROM STATION..tbNursing_Settings WHERE DOrderCaseRate = 1)
            AND EXISTS (SELECT 1 FROM STATION..tbNurseDischargeNotice WHERE IDNum = @IDNum AND TransDate >= DATEADD(hour, -24, GETDATE()))
            AND EXISTS (SELECT 1 FROM PATIENT_DATA..tbPatient WHERE IDNum = @IDNum AND BillingDate IS NULL)
            THEN 1
        ELSE 0
    END;
END;
