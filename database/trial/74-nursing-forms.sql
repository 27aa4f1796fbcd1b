-- The nursing forms: levels of care, fluids, code blue, the papers before an operation, the supervisors' tally, procedures

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES
('ShowLevelOfCare', '1', 'Level of care on the chart', '1'),
('ShowCodeBlue', '1', 'Code blue log on the chart', '1'),
('NurseShowFluidIO', '1', 'Fluid intake and output on the census', '1'),
('ShowInOutFluid', '1', 'Fluid intake and output on the chart', '1'),
('ShowNurseSupervisorMonitoring', '1', 'The supervisors'' daily monitoring', '1');

DECLARE @today datetime = CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101));
DECLARE @yesterday datetime = DATEADD(day, -1, @today);
DECLARE @before datetime = DATEADD(day, -2, @today);

INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare, NurseID, StampDate, RoomID, StationID)
SELECT
    CONVERT(varchar(10), 2600000 + No), @yesterday, '2PM-10PM', CONVERT(varchar(1), 1 + No % 4), 'NURSE1',
    DATEADD(minute, 900 + No, @yesterday), RoomID, '3W'
FROM TRIAL..Patient
WHERE RoomID LIKE '3%' AND No <= 40 AND Hours > 40 AND State <> 'INCOMPLETE';

UPDATE PATIENT_DATA..tbPatient2
SET LevelOfCare = (SELECT MAX(l.LevelOfCare) FROM STATION..tbNurseLOC l WHERE l.IDNum = tbPatient2.IDNum);

INSERT INTO STATION..tbNurseLOC (IDNum, Transdate, Shift, LevelOfCare, NurseID, StampDate, RoomID, StationID)
VALUES
('2600017', @before, '2PM-10PM', '4', 'NURSE1', DATEADD(minute, 910, @before), '301', '3W'),
('2600017', @before, '10PM-6AM', '3', 'NURSE2', DATEADD(minute, 1385, @before), '301', '3W'),
('2600017', @yesterday, '6AM-2PM', '3', 'HEAD1', DATEADD(minute, 425, @yesterday), '301', '3W');

INSERT INTO STATION..tbNurseFluid (
    IDNum, DateEntered, Shift, Oral, Parenteral, InputTotal, Urine, Drainage, Others, OutputTotal, NurseID, Transdate, Hostname
)
VALUES
('2600017', @before, '0', '400', '1000', '1400', '650', '', '100 vomit', '750', 'NURSE1', DATEADD(hour, 15, @before), 'WARD-3W'),
('2600017', @before, '1', '350', '1000', '1350', '800', '', '', '800', 'NURSE2', DATEADD(hour, 23, @before), 'WARD-3W'),
('2600017', @before, '2', '100', '800', '900', '700', '', '', '700', 'HEAD1', DATEADD(hour, 31, @before), 'WARD-3W'),
('2600017', @before, '3', '850', '2800', '3650', '2150', '', '100', '2250', 'HEAD1', DATEADD(hour, 31, @before), 'WARD-3W'),
('2600017', @yesterday, '0', '600', '800', '1400', '950', '', '', '950', 'NURSE1', DATEADD(hour, 15, @yesterday), 'WARD-3W'),
('2600017', @yesterday, '1', '550', '640', '1190', '1020', '', '', '1020', 'NURSE2', DATEADD(hour, 23, @yesterday), 'WARD-3W');

INSERT INTO STATION..tbNurseCodeBlue (IDNum, StationID, RoomID, EventDate, Remarks, UserID, DateLogged)
VALUES
('2600021', '3W', '305', DATEADD(minute, 612, @before), 'Found without a pulse. CPR for six minutes, one shock; pulse returned.',
    'NURSE1', DATEADD(minute, 655, @before)),
('2600021', '3W', '305', DATEADD(minute, 1295, @yesterday), 'Asystole. CPR for thirty minutes without response; family present.',
    'NURSE2', DATEADD(minute, 1350, @yesterday));

INSERT INTO STATION..tbNursePreOp (
    IDNum, Surgeon, Anesthesiologist, TimeSched, DateSched, Operation, Spiritual, ByWhom, YesNo, Remarks, Medicine, Dose, Time, Signs,
    UserID, Transdate
)
VALUES (
    '2600043', 'BASILIO, CARMINA', 'KABILING, NOEL', '2:00 PM', CONVERT(varchar(10), @today, 101), 'DEBRIDEMENT, LEFT LEG',
    'VISITED BY THE CHAPLAIN', 'THE PATIENT', REPLICATE(':;Y:;N', 2) + ':;N:;Y' + REPLICATE(':;Y:;N', 11) + ':;N:;N' + REPLICATE(':;Y:;N', 5),
    ':;:;:;LEFT LEG SHAVED:;NOT ORDERED' + REPLICATE(':;', 14) + ':;130/80:;SINCE MIDNIGHT:;36.8 / 78 / 18:;',
    ':;CEFAZOLIN:;MIDAZOLAM:;:;', ':;1 G IV:;2 MG IV:;:;', ':;1:00 PM:;1:30 PM:;:;', ':;J. AGUILAR:;:;:;J. AGUILAR:;C. VILLAREAL',
    'NURSE2', @today
);

INSERT INTO STATION..tbNursePreAnesthetic (
    IDNum, Surgeon, Anesthesiologist, TimeSched, DateSched, Operation, PreOperative, YesNo, Remarks, OtherBoxes, UserID, Transdate
)
VALUES (
    '2600043', 'Basilio, Carmina', 'Kabiling, Noel', '2:00 PM', CONVERT(varchar(10), @today, 101), 'DEBRIDEMENT, LEFT LEG',
    'CELLULITIS WITH ABSCESS, LEFT LEG', ':;Y:;N' + REPLICATE(':;N:;Y', 23) + ':;N:;N' + REPLICATE(':;N:;Y', 5) + ':;Y:;N:;N:;Y:;Y:;N:;N:;Y',
    ':;ON LOSARTAN' + REPLICATE(':;', 30) + ':;STOPPED TEN YEARS AGO:;:;', ':;:;:;30:;10:;:;:;500:;20', 'NURSE2', @today
);

INSERT INTO STATION..tbSurgicalAuthorization (
    IDNum, Surgeon, Operation, Exception, Witness, DateSigned, Reason, Representative, Relation, UserID, Transdate, HostName
)
VALUES
('2600043', 'BASILIO, CARMINA', 'DEBRIDEMENT, LEFT LEG', 'NONE', 'JOSE AGUILAR', CONVERT(varchar(10), @yesterday, 101), '', '', '',
    'NURSE2', DATEADD(hour, 16, @yesterday), 'WARD-4E'),
('2600150', 'NIETO, ROSARIO', 'APPENDECTOMY', 'NO SPINAL ANESTHESIA', 'JOSE AGUILAR', CONVERT(varchar(10), @yesterday, 101),
    'SHE IS A CHILD', 'LORNA SEVILLA', 'MOTHER', 'NURSE2', DATEADD(hour, 18, @yesterday), 'WARD-4E');

INSERT INTO STATION..tbBuildSupervisorActivity (ActivityID, Activity, Status)
VALUES
(1, 'Ward rounds', 'A'), (2, 'Critical patients seen', 'A'), (3, 'Code blue attended', 'A'), (4, 'Staff reassigned', 'A'),
(5, 'Paper census collected', 'X'), (6, 'Incidents reviewed', 'A'), (7, 'Complaints heard', 'A'), (8, 'Emergency carts checked', 'A');

INSERT INTO STATION..tbSupervisorActivities (Date, Value, SupervisorShift1, SupervisorShift2, SupervisorShift3, UserID, Transdate)
VALUES (
    @yesterday,
    'Ward rounds:3:2:2:|Critical patients seen:6:5:6:|Code blue attended::1::|Staff reassigned:2::1:|Incidents reviewed:1:::|'
        + 'Complaints heard::1::|Emergency carts checked:5:::|',
    'Consuelo Villareal', 'Lydia Soriano', 'Ramon Dizon', 'HEAD1', @today
);

INSERT INTO STATION..tbSOP (SOPCode, SOPTitle, QPNumber, Department, SOPDescription)
VALUES
('NS-01', 'Identifying a patient', 'QP-101', 'Nursing',
    'Before every medicine, specimen or procedure, ask for the full name and the birth date, and compare both with the wristband. Never go by the room or the bed.'),
('NS-02', 'Handing over a shift', 'QP-102', 'Nursing',
    'Go from bed to bed with the next nurse. Tell the diagnosis, what has changed, what is running and what is still to be done. Count the regulated drugs together.'),
('NS-03', 'After a fall', 'QP-103', 'Nursing',
    'Look for injuries before you move the patient. Take the vital signs, call the doctor, tell the family, and write the incident report within the shift.'),
('NS-04', 'Calling a code blue', 'QP-104', 'Nursing',
    'Call for help, note the time and begin chest compressions. A second nurse calls the operator and brings the emergency cart. Log the event afterwards.'),
('IC-01', 'Hand hygiene', 'QP-201', 'Infection Control',
    'Clean your hands before and after you touch a patient or the things around the bed. Use soap and water when they are visibly soiled.'),
('OR-01', 'Sending a patient to the operating room', 'QP-301', 'Surgery',
    'See that the consent is signed and the checklist complete. Go with the patient, and hand over the chart to the nurse who receives the patient.');
