-- Tells a station that lost its connection whether its transcription notes arrived
-- Arguments: the admission, the assessment number of the save
-- Returns: one row for each note, whatever has become of it since
-- To be fitted: tbNurseTranscription and its columns
CREATE PROCEDURE Quorvin_FindPostedTranscription
    @IDNum varchar(10),
    @AssessNum varchar(20)
AS
SELECT TransNum FROM STATION..tbNurseTranscription WHERE IDNum = @IDNum AND AssessNum = @AssessNum;
