-- What the nurses have recorded of each patient since the admission: readings every four hours, notes every shift

INSERT INTO STATION..tbNurseShifts (Shift, Status, StartHour, EndHour)
VALUES ('6AM-2PM', '1', 6, 14), ('2PM-10PM', '1', 14, 22), ('10PM-6AM', '1', 22, 6), ('7AM-7PM', '0', 7, 19);

INSERT INTO STATION..tbNurseSetup (Field, value, Description, status)
VALUES ('DiastolicMin', '30', 'The lowest blood pressure that can be saved', '1');

-- @hour is the time since the admission. Who came with a fever loses it over the first three days.
DECLARE @hour int = 1;
WHILE @hour < 240
BEGIN
    INSERT INTO STATION..tbNurseVitalSigns (
        IDNUM, TRANSDATE, BP, TEMPERATURE, PULSERATE, RESPRATE, O2Sat, NInitial, Protocol, ProcItemID, Status, ScheduleTime
    )
    SELECT
        CONVERT(varchar(10), 2600000 + No), DATEADD(second, (No * 61 + @hour * 37) % 1500, DATEADD(hour, @hour - Hours, GETDATE())),
        CONVERT(varchar(3), Systolic) + '/' + CONVERT(varchar(3), Systolic * 5 / 8 + (No + @hour) % 6),
        CONVERT(varchar(2), Tenths / 10) + '.' + CONVERT(varchar(1), Tenths % 10),
        CONVERT(varchar(3), Tenths - 300 + (No * 5 + @hour) % 9), CONVERT(varchar(3), 16 + (No + @hour) % 7),
        CONVERT(varchar(3), 95 + (No + @hour * 2) % 5), Nurse,
        CASE WHEN RoomID LIKE 'U%' THEN 'Every Hour' ELSE 'Every 4 hours' END, CASE WHEN RoomID LIKE 'U%' THEN '2' ELSE '4' END, 'DONE', ''
    FROM (
        SELECT
            No, Hours, RoomID,
            CASE WHEN Age < 15 THEN 92 WHEN Diagnosis LIKE 'Hypertensive%' THEN 150 ELSE 112 END + (No * 7 + @hour * 3) % 17 AS Systolic,
            CASE WHEN Complaint LIKE '%fever%' AND @hour < 72 THEN 388 - @hour / 4 ELSE 363 END + (No + @hour / 4 * 3) % 8 AS Tenths,
            CASE (No + @hour / 8) % 4 WHEN 0 THEN 'NURSE1' WHEN 1 THEN 'NURSE2' WHEN 2 THEN 'STUDENT1' ELSE 'HEAD1' END AS Nurse
        FROM TRIAL..Patient
        WHERE Hours > @hour
    ) r;
    SET @hour = @hour + 4;
END;

SET @hour = 1;
WHILE @hour < 240
BEGIN
    INSERT INTO STATION..tbNurseNotes (IDNum, Transdate, Dayshift, Notes, UserID, StationID)
    SELECT
        CONVERT(varchar(10), 2600000 + No), Written,
        CASE WHEN DATEPART(hour, Written) BETWEEN 6 AND 13 THEN '6AM-2PM' WHEN DATEPART(hour, Written) BETWEEN 14 AND 21 THEN '2PM-10PM' ELSE '10PM-6AM' END,
        CASE
            WHEN @hour = 1 THEN
                'Admitted from the ' + CASE No % 3 WHEN 0 THEN 'emergency room' ELSE 'admitting section' END + ' with the complaint: '
                + Complaint + '. Made comfortable in bed, side rails up. Oriented to the ward, watcher instructed. Orders carried out.'
            WHEN (No + @hour / 8) % 5 = 0 THEN 'Received asleep, easily aroused. No distress noted. IV line patent, no swelling at the site. Kept safe and comfortable.'
            WHEN (No + @hour / 8) % 5 = 1 THEN 'Seen on rounds by the attending physician, new orders carried out. Medicines given as ordered and tolerated.'
            WHEN (No + @hour / 8) % 5 = 2 THEN 'Awake, conscious and coherent. Consumed half of the meal served. Encouraged to drink. Watcher at the bedside.'
            WHEN (No + @hour / 8) % 5 = 3 THEN 'Complained of mild pain, 3/10. Repositioned, pain reliever given as ordered. Relieved after thirty minutes.'
            ELSE 'Vital signs taken and recorded. Morning care done, linen changed. Voided freely. Endorsed to the next shift.'
        END,
        CASE (No + @hour / 8) % 3 WHEN 0 THEN 'NURSE1' WHEN 1 THEN 'NURSE2' ELSE 'HEAD1' END, StationID
    FROM (
        SELECT p.No, p.Complaint, r.StationID, DATEADD(second, (p.No * 67 + @hour * 43) % 2400, DATEADD(hour, @hour - p.Hours, GETDATE())) AS Written
        FROM TRIAL..Patient p
        INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
        WHERE p.Hours > @hour
    ) n;
    SET @hour = @hour + 8;
END;
