CREATE PROCEDURE Lab_SaveRequestForm
    @Source varchar(2),
    @ExamID varchar(10),
    @SpecimenID varchar(40),
    @Owner varchar(10),
    @SectionID varchar(4),
    @Nurse varchar(80),
    @Priority varchar(10),
    @AccountNum varchar(10),
    @RequestNum varchar(12),
    @DoctorID varchar(20),
    @RequestDate varchar(30),
    @UserID varchar(10)
AS
INSERT INTO LABORATORY..tbLabRequestForm (
    UserID, Source, ExamID, SpecimenID, SectionID, Nurse, Priority, AccountNum, RequestNum, DoctorID, RequestDate
)
VALUES (
    @UserID, @Source, @ExamID, @SpecimenID, @SectionID, @Nurse, @Priority, @AccountNum, @RequestNum, @DoctorID, CONVERT(datetime, @RequestDate, 101)
);
