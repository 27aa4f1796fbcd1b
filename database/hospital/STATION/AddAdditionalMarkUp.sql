CREATE PROCEDURE AddAdditionalMarkUp
AS
SELECT AddMarkUp FROM STATION..tbAdditionalMarkUp;
