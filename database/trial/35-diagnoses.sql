-- ICD-10 codes of what brings people into this hospital

INSERT INTO BUILD_FILE..tbICDDiagMain (ICDCode, Description)
VALUES
('A09', 'Infectious gastroenteritis and colitis, unspecified'), ('A91', 'Dengue haemorrhagic fever'), ('A97.1', 'Dengue with warning signs'),
('D50.9', 'Iron deficiency anaemia, unspecified'), ('E11.9', 'Type 2 diabetes mellitus without complications'),
('E11.65', 'Type 2 diabetes mellitus with hyperglycaemia'), ('E87.6', 'Hypokalaemia'), ('G45.9', 'Transient cerebral ischaemic attack, unspecified'),
('I10', 'Essential (primary) hypertension'), ('I16.0', 'Hypertensive urgency'), ('I21.9', 'Acute myocardial infarction, unspecified'),
('I50.0', 'Congestive heart failure'), ('I63.9', 'Cerebral infarction, unspecified'), ('J03.9', 'Acute tonsillitis, unspecified'),
('J18.9', 'Pneumonia, unspecified organism'), ('J45.9', 'Asthma, unspecified'), ('K35.8', 'Acute appendicitis, other and unspecified'),
('K80.1', 'Calculus of gallbladder with other cholecystitis'), ('L03.1', 'Cellulitis of other parts of limb'), ('N18.5', 'Chronic kidney disease, stage 5'),
('N39.0', 'Urinary tract infection, site not specified'), ('O14.9', 'Pre-eclampsia, unspecified'), ('O80', 'Single spontaneous delivery'),
('S72.0', 'Fracture of neck of femur'), ('S72.3', 'Fracture of shaft of femur');
