-- The review of systems, which stands in the same row, is not this procedure's
CREATE PROCEDURE Nurse_Save_Profile
    @HospNum varchar(10),
    @IDNum varchar(10),
    @BriefHistory varchar(max),
    @PEskin varchar(max),
    @PEheadneck varchar(max),
    @PEthorax varchar(max),
    @PEabdomen varchar(max),
    @PEextremeties varchar(max),
    @PElympnodes varchar(max),
    @PEgenitalia varchar(max),
    @PErectal varchar(max),
    @PEneurological varchar(max),
    @PH1 varchar(4),
    @PH2 varchar(4),
    @PH3 varchar(4),
    @PH4 varchar(4),
    @PSH1 varchar(4),
    @PSH2 varchar(4),
    @PSH3 varchar(4),
    @FH1 varchar(4),
    @FH2 varchar(4),
    @FH3 varchar(4),
    @FH4 varchar(4),
    @TransDate varchar(30),
    @UserID varchar(10),
    @Others varchar(max),
    @PEOthers varchar(max),
    @PastHistory varchar(max),
    @Reserved1 varchar(1),
    @Reserved2 varchar(1),
    @Reserved3 varchar(1),
    @CourseWard varchar(max)
AS
SET NOCOUNT ON;
IF NOT EXISTS (SELECT 1 FROM STATION..tbNurseProfile WHERE IDNum = @IDNum)
    INSERT INTO STATION..tbNurseProfile (HospNum, IDNum) VALUES (@HospNum, @IDNum);

UPDATE STATION..tbNurseProfile
SET
    HospNum = @HospNum, BriefHistory = @BriefHistory, PEskin = @PEskin, PEheadneck = @PEheadneck,
    PEthorax = @PEthorax, PEabdomen = @PEabdomen, PEextremeties = @PEextremeties, PElympnodes = @PElympnodes,
    PEgenitalia = @PEgenitalia, PErectal = @PErectal, PEneurological = @PEneurological, PH1 = @PH1, PH2 = @PH2,
    PH3 = @PH3, PH4 = @PH4, PSH1 = @PSH1, PSH2 = @PSH2, PSH3 = @PSH3, FH1 = @FH1, FH2 = @FH2, FH3 = @FH3, FH4 = @FH4,
    TransDate = CONVERT(datetime, @TransDate), UserID = @UserID, Others = @Others, PEOthers = @PEOthers,
    PastHistory = @PastHistory, CourseWard = @CourseWard
WHERE IDNum = @IDNum;
