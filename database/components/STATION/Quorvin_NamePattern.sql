-- What a name begins with, as a pattern for LIKE. An N also finds an N with a tilde, CHAR(209).
-- Arguments: the beginning of the name
-- Returns: the pattern
-- To be fitted: nothing
CREATE FUNCTION Quorvin_NamePattern (@Name varchar(80))
RETURNS varchar(330)
AS
BEGIN
    RETURN REPLACE(@Name, 'N', '[N' + CHAR(209) + ']') + '%';
END;
