-- When the doctor of a place was called in: now for a new one, nothing for none
CREATE FUNCTION fn_DoctorDate (@old varchar(20), @new varchar(20), @date datetime) RETURNS datetime AS
BEGIN
    IF @new = ''
        RETURN NULL;
    IF ISNULL(@old, '') = @new
        RETURN @date;
    RETURN GETDATE();
END;
