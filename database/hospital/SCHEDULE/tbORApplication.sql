-- The operating rooms' day: its length in hours, the steps of its calendar in minutes
CREATE TABLE tbORApplication (
    StartTime datetime NULL,
    DayLength int NULL,
    ScheduleIncrement int NULL
);
