-- Replaces the plan of the admission
CREATE PROCEDURE Save_Nurse_HomeCarePlan
    @IDNum varchar(10),
    @PatientName varchar(130),
    @Age varchar(20),
    @PlanDate datetime,
    @ActivityLevel varchar(2000),
    @DietInstruction varchar(2000),
    @Treatment varchar(2000),
    @WhatToObserve varchar(2000),
    @Consideration varchar(2000),
    @DescriptionID varchar(10),
    @DocName varchar(100),
    @DocDate datetime,
    @ReceivedBy varchar(100),
    @ReceivedDate datetime,
    @GuardianName varchar(100),
    @DischargeNurse varchar(100),
    @UserID varchar(10)
AS
SET NOCOUNT ON;
DELETE FROM STATION..tbNurseHomeCarePlan WHERE IDNum = @IDNum;
INSERT INTO STATION..tbNurseHomeCarePlan (
    IDNum, PatientName, Age, PlanDate, ActivityLevel, DietInstruction, Treatment, WhatToObserve, Consideration, DescriptionID,
    DocName, DocDate, ReceivedBy, ReceivedDate, GuardianName, DischargeNurse, UserID, TransDate
)
VALUES (
    @IDNum, @PatientName, @Age, @PlanDate, @ActivityLevel, @DietInstruction, @Treatment, @WhatToObserve, @Consideration, @DescriptionID,
    @DocName, @DocDate, @ReceivedBy, @ReceivedDate, @GuardianName, @DischargeNurse, @UserID, GETDATE()
);
