-- An admission's medicines with their doses: all of them, or those given in the shift that begins on a day
-- Arguments: admission number; the shift and the day (both left out for all doses)
-- Returns: a row for each dose, and one for a medicine without any. Of the medicine: Line, Medicine, Frequency,
--     OrderDate, Issued, FromPatient, Given (in the whole stay), Unused. Of the dose: TimeGiven, Quantity, Nurse, Remarks.
-- To be fitted: the view Quorvin_PatientMedicines; all columns of tbNurse_AdministeredMedicines but TransNum;
--     tbNurseShifts (StartHour, EndHour): full hours, to be written into the first SELECT where the table has none
CREATE PROCEDURE Quorvin_GetMedicationSheet
    @IDNum varchar(10),
    @Shift varchar(20) = NULL,
    @Day datetime = NULL
AS
SET NOCOUNT ON;
DECLARE @from datetime, @until datetime;
SELECT
    @from = DATEADD(hour, StartHour, @Day),
    @until = DATEADD(hour, CASE WHEN EndHour > StartHour THEN EndHour ELSE EndHour + 24 END, @Day)
FROM STATION..tbNurseShifts
WHERE Shift = @Shift AND Status = '1';
IF @Shift IS NOT NULL AND (@from IS NULL OR @until IS NULL)
BEGIN
    RAISERROR('The hours of this shift are not known.', 16, 1);
    RETURN;
END;
SELECT
    m.Line, m.Medicine, m.Frequency, m.OrderDate, m.Issued, m.FromPatient, m.Given, m.Unused,
    d.AdministeredDate AS TimeGiven, d.Quantity,
    ISNULL(u.LastName + ', ' + u.FirstName, d.AdministeredBy) AS Nurse, d.Remarks
FROM (
    -- The lots in which the pharmacy answered one request are one medicine, or each dose would stand under every lot
    SELECT
        IDNum, RequestNum, ItemID, MIN(SequenceNumber) AS Line, MAX(Description) AS Medicine, MAX(Dosage) AS Frequency,
        MAX(OrderDate) AS OrderDate, SUM(Issued) AS Issued, MAX(FromPatient) AS FromPatient, SUM(Given) AS Given,
        SUM(Unused) AS Unused
    FROM STATION..Quorvin_PatientMedicines
    WHERE IDNum = @IDNum AND (Issued > 0 OR FromPatient > 0 OR Given > 0)    -- and not what went back whole
    GROUP BY IDNum, RequestNum, ItemID
) m
LEFT JOIN STATION..tbNurse_AdministeredMedicines d
    ON d.IDNum = m.IDNum AND d.RequestNum = m.RequestNum AND d.ItemID = m.ItemID
    AND (@Shift IS NULL OR (d.AdministeredDate >= @from AND d.AdministeredDate < @until))
LEFT JOIN PASSWORD..tbPasswordMain u ON u.EmployeeID = d.AdministeredBy
ORDER BY m.Medicine, m.Line, d.AdministeredDate, d.TransNum;
