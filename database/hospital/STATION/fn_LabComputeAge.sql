-- "12D" below one month, "5M" below one year, else the completed years
CREATE FUNCTION fn_LabComputeAge (@born datetime, @day datetime) RETURNS varchar(10) AS
BEGIN
    IF @born IS NULL
        RETURN NULL;
    DECLARE @months int = DATEDIFF(month, @born, @day);
    IF DATEADD(month, @months, @born) > @day
        SET @months = @months - 1;
    IF @months < 1
        RETURN CONVERT(varchar(8), DATEDIFF(day, @born, @day)) + 'D';
    IF @months < 12
        RETURN CONVERT(varchar(8), @months) + 'M';
    RETURN CONVERT(varchar(8), @months / 12);
END;
