-- Left out, the last five values keep what is stored. The flag only decides whether the editor is noted.
CREATE PROCEDURE sp_Nurse_Update_DischargeInstructions_MedicationsSheet
    @IDNum varchar(10),
    @Instructions varchar(4000),
    @Medications varchar(4000),
    @UserID varchar(10),
    @EditedBy varchar(10),
    @CheckUpTo varchar(100),
    @CheckUpInOn varchar(100),
    @IsEdited bit,
    @TransNum int,
    @Diet varchar(200) = NULL,
    @FoodAllergy varchar(200) = NULL,
    @DrugAllergy varchar(200) = NULL,
    @AgencyReferral varchar(200) = NULL,
    @Activity varchar(200) = NULL
AS
SET NOCOUNT ON;
IF NOT EXISTS (SELECT 1 FROM STATION..tbNurseDischargeInstructions WHERE IDNum = @IDNum)
    INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, UserID, TransDate) VALUES (@IDNum, @UserID, GETDATE());

UPDATE STATION..tbNurseDischargeInstructions
SET
    Instructions = @Instructions, Medications = @Medications, CheckUpTo = @CheckUpTo, CheckUpInOn = @CheckUpInOn,
    Diet = ISNULL(@Diet, Diet), FoodAllergy = ISNULL(@FoodAllergy, FoodAllergy), DrugAllergy = ISNULL(@DrugAllergy, DrugAllergy),
    AgencyReferral = ISNULL(@AgencyReferral, AgencyReferral), Activity = ISNULL(@Activity, Activity),
    EditedBy = CASE WHEN @IsEdited = 1 THEN @EditedBy ELSE EditedBy END,
    EditDate = CASE WHEN @IsEdited = 1 THEN GETDATE() ELSE EditDate END
WHERE IDNum = @IDNum;
