-- One row: the next number of a transcription or of an assessment for the pharmacy
CREATE TABLE tbAssessmentNum (
    AssessmentNum int NULL
);
