-- The stays that touch a period. A stay is the time that an admission spent in one room; the next begins when it ends.
-- Serves Diet_List, CensusByStation_RUX, CensusAllPatient_RUX, NurseDischargeReport, PatientDischargeNoticeStatus, LevelOfCare,
--   DoctorPxList, DailySummaryOfRoomTransfer, SummaryOfRoomTransfer, Nurse24HrCensus, WardDailyCensus, NurseMonthlyStatistics,
--   SummaryTransInOutGraph, SummaryAdmissionDischargeGraph, ExpiredPatients and PrecautionReport.
-- Arguments: station ID and admission number, each empty for all; the period's first moment, and the first after it
-- Returns:
--   the patient: IDNum, Patient, Sex, BirthDate, AdmDate, DcrDate, DoctorID, Doctor, Diagnosis (the final one, once there is one)
--   the stay: StationID, Station, RoomID, RoomRate, Since, Until (null while it lasts)
--   before it: PreviousRoomID (null for an admission's first stay), PreviousStationID, PreviousRate
--   after it: NextRoomID (null for the last), NextStationID
--   as they are now: isExpired, isAcknowledged, Diet, DietRemarks, PrecautionID, LevelOfCare,
--     NoticeStatus (of the discharge notice: "S" saved, "F" sent, "P" printed, "R" revoked, null without one), NoticeDate
-- To be fitted:
--   tbCoStation and its columns, tbCoRoom (RoomRate), tbAdmRoomTransfer (TransNum, OldRoomID, OldRoomRate, RoomID, RoomRate)
--   tbMaster (names, Sex), tbPatient (DcrDate, RoomID, AttendingDr1)
--   tbPatient2 (isExpired; NurseAcknowledged, which is null until a nurse has acknowledged the patient)
--   tbNurseDischargeNotice (TransNum, TransDate, PrintDate, the states "S" and "R")
CREATE PROCEDURE Quorvin_GetStays
    @StationID varchar(6),
    @IDNum varchar(10),
    @Start datetime,
    @End datetime
AS
SELECT
    s.IDNum, RTRIM(m.LastName + ', ' + ISNULL(m.FirstName, '') + ' ' + ISNULL(m.MiddleName, '')) AS Patient, m.Sex, m.BirthDate, s.AdmDate, s.DcrDate,
    s.DoctorID, d.LastName + ', ' + ISNULL(d.FirstName, '') AS Doctor, COALESCE(NULLIF(h.FinalDiagnosis, ''), h.ADMDiagnosis) AS Diagnosis,
    r.StationID, w.Station, s.RoomID, ISNULL(s.RoomRate, r.RoomRate) AS RoomRate, s.Since, s.Until,
    s.PreviousRoomID, b.StationID AS PreviousStationID, s.PreviousRate, s.NextRoomID, a.StationID AS NextStationID,
    q.isExpired, CASE WHEN q.NurseAcknowledged IS NULL THEN 0 ELSE 1 END AS isAcknowledged, k.Diet, q.DietRemarks, s.PrecautionID, q.LevelOfCare,
    o.RecordStatus AS NoticeStatus, CASE WHEN o.RecordStatus = 'P' THEN ISNULL(o.PrintDate, o.TransDate) ELSE o.TransDate END AS NoticeDate
FROM (
    -- From the admission to the first transfer
    SELECT
        p.IDNum, p.HospNum, p.AdmDate, p.DcrDate, p.AttendingDr1 AS DoctorID, p.PrecautionID,
        COALESCE(n.OldRoomID, n.RoomID, p.RoomID) AS RoomID, n.OldRoomRate AS RoomRate,
        p.AdmDate AS Since, ISNULL(n.TransferDate, p.DcrDate) AS Until,
        CONVERT(varchar(10), NULL) AS PreviousRoomID, CONVERT(money, NULL) AS PreviousRate, n.RoomID AS NextRoomID
    FROM PATIENT_DATA..tbPatient p
    LEFT JOIN PATIENT_DATA..tbAdmRoomTransfer n ON n.TransNum = (SELECT MIN(x.TransNum) FROM PATIENT_DATA..tbAdmRoomTransfer x WHERE x.IDNum = p.IDNum)
    WHERE (@IDNum = '' OR p.IDNum = @IDNum) AND p.AdmDate < @End AND (p.DcrDate IS NULL OR p.DcrDate >= @Start)
    UNION ALL
    -- From each transfer to the next. The last room is the one that the census shows, even if it was corrected since.
    SELECT
        p.IDNum, p.HospNum, p.AdmDate, p.DcrDate, p.AttendingDr1 AS DoctorID, p.PrecautionID,
        CASE WHEN n.TransNum IS NULL THEN p.RoomID ELSE t.RoomID END AS RoomID, t.RoomRate,
        t.TransferDate AS Since, ISNULL(n.TransferDate, p.DcrDate) AS Until,
        ISNULL(t.OldRoomID, t.RoomID) AS PreviousRoomID, t.OldRoomRate AS PreviousRate, n.RoomID AS NextRoomID
    FROM PATIENT_DATA..tbAdmRoomTransfer t
    INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = t.IDNum
    LEFT JOIN PATIENT_DATA..tbAdmRoomTransfer n
        ON n.TransNum = (SELECT MIN(x.TransNum) FROM PATIENT_DATA..tbAdmRoomTransfer x WHERE x.IDNum = t.IDNum AND x.TransNum > t.TransNum)
    WHERE (@IDNum = '' OR p.IDNum = @IDNum) AND p.AdmDate < @End AND (p.DcrDate IS NULL OR p.DcrDate >= @Start)
) s
INNER JOIN PATIENT_DATA..tbMaster m ON m.HospNum = s.HospNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = s.RoomID
LEFT JOIN BUILD_FILE..tbCoStation w ON w.StationID = r.StationID
LEFT JOIN BUILD_FILE..tbCoRoom b ON b.RoomID = s.PreviousRoomID
LEFT JOIN BUILD_FILE..tbCoRoom a ON a.RoomID = s.NextRoomID
LEFT JOIN PATIENT_DATA..tbPatient2 q ON q.IDNum = s.IDNum
LEFT JOIN PATIENT_DATA..tbPatientHistory h ON h.IDNum = s.IDNum
LEFT JOIN BUILD_FILE..tbCoDiet k ON k.DietID = q.DietID
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = s.DoctorID
LEFT JOIN STATION..tbNurseDischargeNotice o ON o.TransNum = (SELECT MAX(x.TransNum) FROM STATION..tbNurseDischargeNotice x WHERE x.IDNum = s.IDNum)
WHERE (@StationID = '' OR r.StationID = @StationID) AND s.Since < @End AND (s.Until IS NULL OR s.Until >= @Start);
