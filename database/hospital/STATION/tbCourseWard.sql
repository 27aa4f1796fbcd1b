-- The course in the ward, where the hospital keeps it apart from the profile
CREATE TABLE tbCourseWard (
    IDNum varchar(10) NOT NULL,
    ACTION varchar(max) NULL,
    UserID varchar(10) NULL,
    TransDate datetime NULL
);
