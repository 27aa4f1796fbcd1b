CREATE PROCEDURE sp_Nurse_Get_Doctors_Rate
    @DoctorID varchar(20),
    @RateClass varchar(2)
AS
SELECT Amount FROM BUILD_FILE..tbCoDoctorRate WHERE DoctorID = @DoctorID AND RateClass = @RateClass;
