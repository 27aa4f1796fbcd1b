CREATE PROCEDURE sp_Nurse_Get_CMRemarks
    @Kind int
AS
SELECT Code, Remarks FROM STATION..tbNurseCMRemarks WHERE Kind = @Kind ORDER BY Code;
