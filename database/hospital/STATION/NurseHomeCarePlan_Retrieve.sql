-- Description is the title of the template, which belongs to the station of the patient's room
CREATE PROCEDURE NurseHomeCarePlan_Retrieve
    @IDNum varchar(10)
AS
SELECT
    c.ActivityLevel, c.DietInstruction, c.Treatment, c.WhatToObserve, c.Consideration, c.DescriptionID, t.Description,
    c.DocName, c.DocDate, c.ReceivedBy, c.ReceivedDate, c.GuardianName, c.DischargeNurse
FROM STATION..tbNurseHomeCarePlan c
LEFT JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum
LEFT JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID
LEFT JOIN STATION..tbHCPInterpretation t ON t.Code = c.DescriptionID AND t.StationID = r.StationID
WHERE c.IDNum = @IDNum;
