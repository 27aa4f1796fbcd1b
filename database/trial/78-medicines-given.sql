-- What the pharmacy has issued so far, and the doses given of it. 2600040 has a medicine in each state.

UPDATE STATION..tbNursing_Settings SET AdmMedsAdvQty = 1, ValidateUnusedMedClearance = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('ShowMedSheetByShift', '1', 'The medication sheet can be printed for one shift', '1');

-- What the files before this one call processed is issued and billed as any other request, at that time. The shelves had it
-- besides what they hold now.
UPDATE INVENTORY..tbInvent
SET
    OnHand = OnHand + ISNULL((
        SELECT SUM(c.Quantity) FROM STATION..tbNurseCommunicationFile c
        WHERE c.ItemID = tbInvent.ItemID AND c.RevenueID IN ('PH', 'CS') AND c.RecordStatus = 'X' AND c.ReferenceNum IS NULL
    ), 0)
WHERE LocationID IN ('20', '21');
UPDATE STATION..tbNurseCommunicationFile SET RecordStatus = '' WHERE RevenueID IN ('PH', 'CS') AND RecordStatus = 'X' AND ReferenceNum IS NULL;
DECLARE @request int = 0, @issued datetime;
WHILE @request IS NOT NULL
BEGIN
    SET @request = (
        SELECT MIN(RequestNum) FROM STATION..tbNurseCommunicationFile
        WHERE RevenueID IN ('PH', 'CS') AND RecordStatus = '' AND ProcessDate IS NOT NULL AND RequestNum > @request
    );
    SET @issued = (SELECT ProcessDate FROM STATION..tbNurseCommunicationFile WHERE RequestNum = @request);
    IF @request IS NOT NULL
        EXEC TRIAL..IssueRequest @request, @issued;
END;

-- Those who have gone home have paid
INSERT INTO BILLING..tbBillDailyBill (IDNum, HospNum, TransDate, RevenueID, Description, Quantity, Amount, RefNum, StationID, UserID)
SELECT p.IDNum, p.HospNum, p.BillingDate, 'PY', 'PAYMENT', 1, -SUM(b.Amount), 'OR' + p.IDNum, MAX(b.StationID), 'CASHIER'
FROM PATIENT_DATA..tbPatient p
INNER JOIN BILLING..tbBillDailyBill b ON b.IDNum = p.IDNum
WHERE p.DcrDate IS NOT NULL
GROUP BY p.IDNum, p.HospNum, p.BillingDate;

-- Every dose is given whose hour has come. Four patients have half of their tablets left.
DECLARE @dose int = 0;
WHILE @dose < 6
BEGIN
    INSERT INTO STATION..tbNurse_AdministeredMedicines (
        IDNum, ItemID, RequestNum, Quantity, AdministeredDate, AdministeredBy, TransRequestNum, Remarks
    )
    SELECT
        s.IDNum, s.ItemID, s.RequestNum, d.Quantity, DATEADD(minute, 20 + @dose * d.Hours * 60, s.TransDate),
        CASE WHEN @dose % 2 = 0 THEN 'NURSE1' ELSE 'NURSE2' END, s.RequestNum,
        CASE WHEN @dose > 0 THEN '' WHEN s.ItemID = 'PARA5' THEN 'Temperature 38.6' ELSE 'Skin test negative' END
    FROM INVENTORY..tbInvStockcard s
    INNER JOIN (
        SELECT 'PARA5' AS ItemID, 2 AS Quantity, 6 AS Hours
        UNION ALL SELECT 'CEFTR', 1, 8
        UNION ALL SELECT 'PIPTZ', 1, 12
        UNION ALL SELECT 'AMPSU', 1, 12
    ) d ON d.ItemID = s.ItemID
    WHERE
        s.RequestNum IS NOT NULL AND DATEADD(minute, 24 + @dose * d.Hours * 60, s.TransDate) < GETDATE()
        AND @dose * d.Quantity < s.Quantity
        AND (@dose < 3 OR s.ItemID <> 'PARA5' OR s.IDNum NOT IN ('2600034', '2600036', '2600038', '2600040'));
    SET @dose = @dose + 1;
END;

-- A vial from the ward's own stock, of which a quarter was given
DECLARE @taken datetime = DATEADD(hour, -5, GETDATE());
DECLARE @hospNum varchar(10), @room varchar(10);
SELECT @hospNum = HospNum, @room = RoomID FROM PATIENT_DATA..tbPatient WHERE IDNum = '2600040';
EXEC STATION..Quorvin_AppendStockCard @hospNum, '2600040', 'I', @room, '1040', '30', 'PH', '', @taken, 'W2600040', '', 1, 1, 125, 'Q6H', '', 'NURSE1';
EXEC STATION..sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines '2600040';
INSERT INTO STATION..tbNurse_AdministeredMedicines (
    IDNum, ItemID, RequestNum, Quantity, AdministeredDate, AdministeredBy, TransRequestNum, Remarks
)
SELECT IDNum, ItemID, RequestNum, 0.25, DATEADD(minute, 10, @taken), 'NURSE1', RequestNum, '25 mg, slow push'
FROM STATION..tbNursePatientMedicines
WHERE IDNum = '2600040' AND ItemID = '1040';

UPDATE STATION..tbNurse_AdministeredMedicines SET EnteredDate = DATEADD(minute, 4, AdministeredDate), EnteredBy = AdministeredBy;
INSERT INTO STATION..tbAdvMedicineQty (
    IDNum, DrugID, DrugName, Unit, PostedAmount, CurrentAmount, AmountAdministered, NurseID, Transdate, Hostname, TransNo
)
SELECT IDNum, ItemID, ' HYDROCORTISONE 100 MG VIAL', 'mg', '100', 100, 25, EnteredBy, EnteredDate, 'WARD-3W', CONVERT(varchar(12), TransNum)
FROM STATION..tbNurse_AdministeredMedicines
WHERE IDNum = '2600040' AND ItemID = '1040';

UPDATE STATION..tbNursePatientMedicines
SET OrderDate = DATEADD(hour, -37, GETDATE()), UpdatedBy = 'NURSE1'
WHERE IDNum = '2600040' AND ItemID = 'CEFTR';
