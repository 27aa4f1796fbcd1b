-- In the order of entry, and in the columns of the hospital's grid
CREATE PROCEDURE LoadNurseMedications
    @IDNum varchar(10)
AS
IF EXISTS (SELECT 1 FROM PATIENT_DATA..tbHospitalInfo WHERE Clientname = 'DAQ')
    SELECT Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, Remarks
    FROM STATION..tbNurseDischargeMedications
    WHERE IDNum = @IDNum
    ORDER BY TransNum;
ELSE
    SELECT Drug, Dose, Frequency, Duration, TimeA, TimeB, TimeC, [Time], Quantity, Route, Remarks
    FROM STATION..tbNurseDischargeMedications
    WHERE IDNum = @IDNum
    ORDER BY TransNum;
