CREATE PROCEDURE SaveNurseMSSReferral
    @IDNum varchar(10),
    @HospNum varchar(10),
    @Diagnosis varchar(1000),
    @Tick1 varchar(1),
    @Tick2 varchar(1),
    @Tick3 varchar(1),
    @Tick4 varchar(1),
    @Tick5 varchar(1),
    @Others varchar(500),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SET NOCOUNT ON;
INSERT INTO STATION..tbNurseMSSReferral (Idnum, HospNum, Diagnosis, Tick1, Tick2, Tick3, Tick4, Tick5, Others, UserID, StationID, ReferralDate, Status)
VALUES (@IDNum, @HospNum, @Diagnosis, @Tick1, @Tick2, @Tick3, @Tick4, @Tick5, @Others, @UserID, @StationID, GETDATE(), 'P');
