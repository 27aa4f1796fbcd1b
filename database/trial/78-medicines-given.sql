-- What the pharmacy has issued so far, and the doses given of it. 2600040 has a medicine in each state.

UPDATE STATION..tbNursing_Settings SET AdmMedsAdvQty = 1, ValidateUnusedMedClearance = 1;
INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('ShowMedSheetByShift', '1', 'The medication sheet can be printed for one shift', '1');

-- The ledger stays as it is
INSERT INTO INVENTORY..tbInvStockcard (
    HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Kind, TransDate, RefNum, RequestNum, Quantity, Amount,
    DosageID, Doctor, UserID
)
SELECT
    r.HospNum, r.IDNum, 'I', p.RoomID, r.ItemID, '20', 'PH', '', r.ProcessDate, 'PH' + CONVERT(varchar(10), r.RequestNum),
    r.RequestNum, r.Quantity, r.Quantity * i.Price, CASE r.ItemID WHEN 'PARA5' THEN 'Q6H' ELSE 'Q8H' END, r.DoctorID, 'DEPT'
FROM STATION..tbNurseCommunicationFile r
INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = r.IDNum
INNER JOIN TRIAL..Item i ON i.Code = r.ItemID
WHERE
    r.RevenueID = 'PH' AND r.RecordStatus = 'X' AND r.ItemID IN ('PARA5', 'CEFTR', '1005')
    AND NOT EXISTS (SELECT 1 FROM INVENTORY..tbInvStockcard s WHERE s.RequestNum = r.RequestNum);

-- Two tablets every six hours, a vial every eight. Four patients have half of their tablets left; all else is used up.
DECLARE @dose int = 0;
WHILE @dose < 6
BEGIN
    INSERT INTO STATION..tbNurse_AdministeredMedicines (
        IDNum, ItemID, RequestNum, Quantity, AdministeredDate, AdministeredBy, TransRequestNum, Remarks
    )
    SELECT
        IDNum, ItemID, RequestNum, CASE ItemID WHEN 'PARA5' THEN 2 ELSE 1 END,
        DATEADD(minute, 20 + @dose * CASE ItemID WHEN 'PARA5' THEN 360 ELSE 480 END, TransDate),
        CASE WHEN @dose % 2 = 0 THEN 'NURSE1' ELSE 'NURSE2' END, RequestNum,
        CASE WHEN @dose > 0 THEN '' WHEN ItemID = 'PARA5' THEN 'Temperature 38.6' ELSE 'Skin test negative' END
    FROM INVENTORY..tbInvStockcard
    WHERE
        RequestNum IS NOT NULL AND ItemID IN ('PARA5', 'CEFTR') AND TransDate < DATEADD(hour, -31, GETDATE())
        AND @dose < CASE WHEN ItemID = 'CEFTR' THEN 4 WHEN IDNum IN ('2600034', '2600036', '2600038', '2600040') THEN 3 ELSE 6 END;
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
