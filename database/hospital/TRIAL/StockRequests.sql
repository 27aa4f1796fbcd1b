-- What pharmacy and central supply have to issue, for the ward or to take home. What is to be released at discharge
-- waits for the discharge order.
CREATE VIEW StockRequests AS
SELECT RequestNum, HospNum, IDNum, RevenueID, ItemID, ByGeneric, Quantity, Amount, Dosage, DoctorID, RequestDate
FROM STATION..tbNurseCommunicationFile
WHERE RevenueID IN ('PH', 'CS') AND ISNULL(RecordStatus, '') = ''
UNION ALL
SELECT REQUESTNUM, HospNum, IDNum, RevenueID, ItemID, ByGeneric, Quantity, Amount, Dosage, DoctorID, RequestDate
FROM STATION..TBNURSEHOMEMEDS
WHERE
    ISNULL(RECORDSTATUS, '') = ''
    AND (
        ISNULL(Remarks, '') <> 'RELEASE AT DISCHARGE'
        OR IDNum IN (SELECT n.IDNum FROM STATION..tbNurseDischargeNotice n WHERE n.RecordStatus IN ('F', 'P'))
    );
