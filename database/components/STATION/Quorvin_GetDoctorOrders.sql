-- The doctors' orders of an admission, the oldest first, for DoctorsOrderSheet and PhysicianOrder
-- Arguments: admission number
-- Returns: OrderDate, Doctor, DocOrder, NurseNote
-- To be fitted: DOC_ORDERS (DoctorID, OrderDate, DocOrder)
CREATE PROCEDURE Quorvin_GetDoctorOrders
    @IDNum varchar(10)
AS
SELECT o.OrderDate, ISNULL(d.LastName + ', ' + d.FirstName, o.DoctorID) AS Doctor, o.DocOrder, o.NurseNote
FROM DOCTORS..DOC_ORDERS o
LEFT JOIN BUILD_FILE..tbCoDoctor d ON d.DoctorID = o.DoctorID
WHERE o.IDNum = @IDNum
ORDER BY o.OrderDate, o.TransNum;
