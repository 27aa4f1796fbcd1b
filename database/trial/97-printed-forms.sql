-- For the patient's printed forms: admission 2600040 has doctors' orders, and with this culture a result on each laboratory sheet

INSERT INTO DOCTORS..DOC_ORDERS (IDNum, DoctorID, OrderDate, DocOrder, NurseNote, NurseID)
VALUES
('2600040', 'D008', DATEADD(minute, -8590, GETDATE()),
    'Admit to the medical ward. Plain lactated Ringer''s, 1 liter over 8 hours. Blood count with platelets daily. No dark-colored food.',
    'Line started on the left hand. Laboratory requested.', 'NURSE1'),
('2600040', 'D008', DATEADD(minute, -7115, GETDATE()), 'Blood culture. Paracetamol 500 mg for fever above 38.0; no aspirin.',
    'Specimen sent.', 'NURSE2'),
('2600040', 'D005', DATEADD(minute, -4980, GETDATE()), 'Repeat potassium. Watch for bleeding, and refer at once.',
    'Carried out. No bleeding so far.', 'NURSE1');

INSERT INTO STATION..tbNurseCommunicationFile (
    HospNum, IDNum, PatientType, RevenueID, ItemID, Description, Quantity, DoctorID, StationID, ReferenceNum, RecordStatus,
    RequestDate, RequestBy, ProcessDate, ProcessBy, ResultDate, ResultBy
)
VALUES (
    '410040', '2600040', 'I', 'LB', 'BCS', 'BLOOD CULTURE AND SENSITIVITY, ONE SITE', 1, 'D008', '3W', 'LB60045', 'X',
    DATEADD(hour, -118, GETDATE()), 'NURSE2', DATEADD(hour, -117, GETDATE()), 'DEPT', DATEADD(hour, -45, GETDATE()), 'DOCTOR1'
);

EXEC TRIAL..PlayLaboratory;
UPDATE LABORATORY..tbLabLogBook SET Report = 'No growth after 72 hours.' WHERE IDNum = '2600040' AND LabExamID = 'BCS';
