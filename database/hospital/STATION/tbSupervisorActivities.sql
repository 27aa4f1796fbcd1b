-- The supervisors' tally of one date. Value holds "activity:count:count:count:|" for each activity.
CREATE TABLE tbSupervisorActivities (
    Date datetime NULL,
    Value varchar(max) NULL,
    SupervisorShift1 varchar(max) NULL,
    SupervisorShift2 varchar(max) NULL,
    SupervisorShift3 varchar(max) NULL,
    UserID varchar(10) NULL,
    Transdate datetime NULL
);
