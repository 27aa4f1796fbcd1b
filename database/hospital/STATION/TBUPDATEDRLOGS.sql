-- When each doctor of an admission was called in: DR2 to DR15 attending, DR16 admitting, DR17 referring
CREATE TABLE TBUPDATEDRLOGS (
    IDNUM varchar(10) NOT NULL PRIMARY KEY,
    DR2 datetime NULL,
    DR3 datetime NULL,
    DR4 datetime NULL,
    DR5 datetime NULL,
    DR6 datetime NULL,
    DR7 datetime NULL,
    DR8 datetime NULL,
    DR9 datetime NULL,
    DR10 datetime NULL,
    DR11 datetime NULL,
    DR12 datetime NULL,
    DR13 datetime NULL,
    DR14 datetime NULL,
    DR15 datetime NULL,
    DR16 datetime NULL,
    DR17 datetime NULL
);
