-- What the departments examine, with prices, specimens and profiles. Some codes stand for one thing in one department
-- and for another thing in the next; some examinations have no price.

INSERT INTO BUILD_FILE..tbCoRevenueCode (RevenueID, ItemName)
VALUES
('LB', 'Laboratory'), ('XR', 'X-ray'), ('US', 'Ultrasound'), ('CT', 'CT Scan'), ('MI', 'MRI'), ('HS', 'Heart Station'),
('NU', 'Nuclear Medicine'), ('PT', 'Physical Therapy'), ('PA', 'Pulmonary'), ('AU', 'Audiometry'), ('NE', 'Neurology'), ('WC', 'Center for Women'),
('EN', 'Endoscopy');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('LB', 'HEM', 'CBC', 'COMPLETE BLOOD COUNT', 280, '1', 'Y'), ('LB', 'HEM', 'CBCP', 'COMPLETE BLOOD COUNT WITH PLATELET COUNT', 350, '1', 'Y'),
('LB', 'HEM', 'HGB', 'HEMOGLOBIN', 120, '1', 'Y'), ('LB', 'HEM', 'HCT', 'HEMATOCRIT', 120, '1', 'Y'),
('LB', 'HEM', 'PLT', 'PLATELET COUNT', 180, '1', 'Y'), ('LB', 'HEM', 'WBC', 'WHITE CELL COUNT AND DIFFERENTIAL', 190, '1', 'Y'),
('LB', 'HEM', 'RETC', 'RETICULOCYTE COUNT', 210, '1', 'N'), ('LB', 'HEM', 'ESR', 'ERYTHROCYTE SEDIMENTATION RATE', 170, '1', 'Y'),
('LB', 'HEM', 'PBS', 'PERIPHERAL BLOOD SMEAR', 380, '1', 'Y'), ('LB', 'HEM', 'MALS', 'MALARIAL SMEAR', 260, '1', 'N'),
('LB', 'HEM', 'BTYP', 'BLOOD TYPING, ABO AND RH', 220, '1', 'Y'), ('LB', 'HEM', 'XMAT', 'CROSSMATCHING', 950, '1', 'Y'),
('LB', 'HEM', 'DCT', 'DIRECT COOMBS TEST', 640, '1', 'N'), ('LB', 'HEM', 'ICT', 'INDIRECT COOMBS TEST', 690, '2', 'N'),
('LB', 'HEM', 'G6PD', 'GLUCOSE 6 PHOSPHATE DEHYDROGENASE', 1150, '1', 'N'), ('LB', 'HEM', 'HBE', 'HEMOGLOBIN ELECTROPHORESIS', 2900, '1', 'N'),
('LB', 'HEM', 'OSMF', 'OSMOTIC FRAGILITY TEST', 880, '1', 'N'), ('LB', 'HEM', 'BMA', 'BONE MARROW ASPIRATION STUDY', 4200, '13', 'N'),
('LB', 'COA', 'PT', 'PROTHROMBIN TIME', 420, '3', 'Y'), ('LB', 'COA', 'APTT', 'ACTIVATED PARTIAL THROMBOPLASTIN TIME', 480, '3', 'Y'),
('LB', 'COA', 'INR', 'PROTHROMBIN TIME AND INR', 450, '3', 'Y'), ('LB', 'COA', 'FIB', 'FIBRINOGEN', 1250, '3', 'N'),
('LB', 'COA', 'DDIM', 'D-DIMER', 2100, '3', 'N'), ('LB', 'COA', 'CTBT', 'CLOTTING TIME AND BLEEDING TIME', 160, '', 'Y'),
('LB', 'COA', 'TT', 'THROMBIN TIME', 760, '3', 'N'), ('LB', 'COA', 'FVII', 'FACTOR VIII ASSAY', 3600, '3', 'N'),
('LB', 'COA', 'FIX', 'FACTOR IX ASSAY', 3600, '3', 'N'), ('LB', 'COA', 'PROC', 'PROTEIN C ACTIVITY', 4100, '3', 'N'),
('LB', 'CHE', 'FBS', 'FASTING BLOOD SUGAR', 150, '2', 'Y'), ('LB', 'CHE', 'RBS', 'RANDOM BLOOD SUGAR', 150, '2', 'Y'),
('LB', 'CHE', 'PPBS', 'TWO HOUR POST PRANDIAL BLOOD SUGAR', 170, '2', 'Y'),
('LB', 'CHE', 'OGTT', 'ORAL GLUCOSE TOLERANCE TEST, 75 GRAMS', 720, '2', 'Y'), ('LB', 'CHE', 'HA1C', 'GLYCOSYLATED HEMOGLOBIN', 780, '1', 'Y'),
('LB', 'CHE', 'BUN', 'BLOOD UREA NITROGEN', 190, '2', 'Y'), ('LB', 'CHE', 'CREA', 'CREATININE', 190, '2', 'Y'),
('LB', 'CHE', 'EGFR', 'ESTIMATED GLOMERULAR FILTRATION RATE', 210, '2', 'N'), ('LB', 'CHE', 'URIC', 'URIC ACID', 190, '2', 'Y'),
('LB', 'CHE', 'NA', 'SODIUM', 260, '2', 'Y'), ('LB', 'CHE', 'K', 'POTASSIUM', 260, '2', 'Y'), ('LB', 'CHE', 'CL', 'CHLORIDE', 260, '2', 'Y'),
('LB', 'CHE', 'ICA', 'IONIZED CALCIUM', 520, '2', 'Y'), ('LB', 'CHE', 'TCA', 'TOTAL CALCIUM', 310, '2', 'N'),
('LB', 'CHE', 'MG', 'MAGNESIUM', 390, '2', 'Y'), ('LB', 'CHE', 'PHOS', 'INORGANIC PHOSPHORUS', 330, '2', 'N'),
('LB', 'CHE', 'TCO2', 'TOTAL CARBON DIOXIDE', 410, '2', 'N'), ('LB', 'CHE', 'CHOL', 'TOTAL CHOLESTEROL', 210, '2', 'Y'),
('LB', 'CHE', 'TRIG', 'TRIGLYCERIDES', 260, '2', 'Y'), ('LB', 'CHE', 'HDL', 'HIGH DENSITY LIPOPROTEIN', 290, '2', 'Y'),
('LB', 'CHE', 'LDL', 'LOW DENSITY LIPOPROTEIN', 290, '2', 'Y'), ('LB', 'CHE', 'VLDL', 'VERY LOW DENSITY LIPOPROTEIN', 180, '2', 'N'),
('LB', 'CHE', 'AST', 'ASPARTATE AMINOTRANSFERASE (SGOT)', 250, '2', 'Y'), ('LB', 'CHE', 'ALT', 'ALANINE AMINOTRANSFERASE (SGPT)', 250, '2', 'Y'),
('LB', 'CHE', 'ALP', 'ALKALINE PHOSPHATASE', 260, '2', 'Y'), ('LB', 'CHE', 'GGT', 'GAMMA GLUTAMYL TRANSFERASE', 460, '2', 'N'),
('LB', 'CHE', 'TBIL', 'TOTAL BILIRUBIN', 240, '2', 'Y'), ('LB', 'CHE', 'DBIL', 'DIRECT AND INDIRECT BILIRUBIN', 320, '2', 'Y'),
('LB', 'CHE', 'TP', 'TOTAL PROTEIN', 220, '2', 'N'), ('LB', 'CHE', 'ALB', 'ALBUMIN', 230, '2', 'Y'),
('LB', 'CHE', 'AGR', 'TOTAL PROTEIN WITH ALBUMIN GLOBULIN RATIO', 390, '2', 'N'), ('LB', 'CHE', 'LDH', 'LACTATE DEHYDROGENASE', 430, '2', 'N'),
('LB', 'CHE', 'AMY', 'AMYLASE', 480, '2', 'Y'), ('LB', 'CHE', 'LIP', 'LIPASE', 590, '2', 'Y'),
('LB', 'CHE', 'CKT', 'CREATINE KINASE, TOTAL', 560, '2', 'N'), ('LB', 'CHE', 'CKMB', 'CREATINE KINASE MB', 920, '2', 'Y'),
('LB', 'CHE', 'TROP', 'TROPONIN I, HIGH SENSITIVITY', 1650, '2', 'Y'), ('LB', 'CHE', 'BNP', 'PRO-BRAIN NATRIURETIC PEPTIDE', 3900, '2', 'N'),
('LB', 'CHE', 'AMMO', 'AMMONIA', 1450, '1', 'N'), ('LB', 'CHE', 'LACT', 'LACTATE', 1150, '3', 'Y'),
('LB', 'CHE', 'ABG', 'ARTERIAL BLOOD GAS', 980, '14', 'Y'), ('LB', 'CHE', 'IRON', 'SERUM IRON', 640, '2', 'N'),
('LB', 'CHE', 'TIBC', 'TOTAL IRON BINDING CAPACITY', 720, '2', 'N'), ('LB', 'CHE', 'FERR', 'FERRITIN', 1350, '2', 'N'),
('LB', 'CHE', 'OSMS', 'SERUM OSMOLALITY', 810, '2', 'N'), ('LB', 'CHE', 'CUCL', 'CREATININE CLEARANCE, 24 HOUR URINE', 560, '4', 'N'),
('LB', 'CHE', 'UPRO', 'TOTAL PROTEIN, 24 HOUR URINE', 430, '4', 'N'), ('LB', 'CHE', 'UACR', 'URINE ALBUMIN CREATININE RATIO', 880, '4', 'N'),
('LB', 'CHE', 'UNA', 'URINE SODIUM', 340, '4', 'N'), ('LB', 'CHE', 'UOSM', 'URINE OSMOLALITY', 810, '4', 'N'),
('LB', 'MIC', 'URIN', 'URINALYSIS', 110, '4', 'Y'), ('LB', 'MIC', 'FECA', 'FECALYSIS', 110, '5', 'Y'),
('LB', 'MIC', 'FOB', 'FECAL OCCULT BLOOD', 230, '5', 'Y'), ('LB', 'MIC', 'PREG', 'PREGNANCY TEST, URINE', 190, '4', 'Y'),
('LB', 'MIC', 'UKET', 'URINE KETONES', 130, '4', 'N'), ('LB', 'MIC', 'SEM', 'SEMEN ANALYSIS', 620, '12', 'N'),
('LB', 'MIC', 'CSFA', 'CEREBROSPINAL FLUID ANALYSIS', 1050, '7', 'N'),
('LB', 'MIC', 'BFA', 'BODY FLUID CELL COUNT AND DIFFERENTIAL', 780, '10,11,15', 'N'),
('LB', 'MIC', 'BFC', 'BODY FLUID CHEMISTRY', 930, '10,11,15', 'N'), ('LB', 'MIC', 'SCOT', 'SCOTCH TAPE TEST', 120, '5', 'N'),
('LB', 'MIC', 'ADDI', 'ADDIS COUNT', 360, '4', 'N'), ('LB', 'BAC', 'BCS', 'BLOOD CULTURE AND SENSITIVITY, ONE SITE', 1750, '1', 'Y'),
('LB', 'BAC', 'BCS2', 'BLOOD CULTURE AND SENSITIVITY, TWO SITES', 3300, '1', 'Y'),
('LB', 'BAC', 'UCS', 'URINE CULTURE AND SENSITIVITY', 1150, '4', 'Y'), ('LB', 'BAC', 'SCS', 'SPUTUM CULTURE AND SENSITIVITY', 1150, '6', 'Y'),
('LB', 'BAC', 'CS', 'CULTURE AND SENSITIVITY, OTHER SPECIMEN', 1250, '6,7,8,9,10,11,15', 'Y'),
('LB', 'BAC', 'GS', 'GRAM STAIN', 290, '4,6,7,8,9,10,11,15', 'Y'), ('LB', 'BAC', 'AFB', 'ACID FAST BACILLI SMEAR', 310, '4,6,7,9,10', 'Y'),
('LB', 'BAC', 'TBCS', 'MYCOBACTERIAL CULTURE', 2650, '4,6,7,10', 'N'), ('LB', 'BAC', 'KOH', 'POTASSIUM HYDROXIDE SMEAR', 250, '8,9,16', 'N'),
('LB', 'BAC', 'FUNG', 'FUNGAL CULTURE', 1850, '4,6,7,9,16', 'N'), ('LB', 'BAC', 'INDK', 'INDIA INK PREPARATION', 330, '7', 'N'),
('LB', 'BAC', 'STCS', 'STOOL CULTURE AND SENSITIVITY', 1250, '5', 'Y'),
('LB', 'BAC', 'GXP', 'RAPID MOLECULAR TEST FOR TUBERCULOSIS', NULL, '6,7,10', 'Y'),
('LB', 'SER', 'HBSA', 'HEPATITIS B SURFACE ANTIGEN', 340, '2', 'Y'), ('LB', 'SER', 'AHBS', 'ANTIBODY TO HEPATITIS B SURFACE ANTIGEN', 540, '2', 'Y'),
('LB', 'SER', 'AHBC', 'ANTIBODY TO HEPATITIS B CORE ANTIGEN, IGM', 790, '2', 'N'), ('LB', 'SER', 'HBEA', 'HEPATITIS B E ANTIGEN', 690, '2', 'N'),
('LB', 'SER', 'AHCV', 'ANTIBODY TO HEPATITIS C VIRUS', 880, '2', 'Y'), ('LB', 'SER', 'AHAV', 'ANTIBODY TO HEPATITIS A VIRUS, IGM', 860, '2', 'N'),
('LB', 'SER', 'HIV', 'HIV SCREENING', NULL, '2', 'Y'), ('LB', 'SER', 'VDRL', 'SYPHILIS SCREENING', 330, '2', 'Y'),
('LB', 'SER', 'TPHA', 'TREPONEMA PALLIDUM HEMAGGLUTINATION', 760, '2', 'N'), ('LB', 'SER', 'DNS1', 'DENGUE NS1 ANTIGEN', 1250, '2', 'Y'),
('LB', 'SER', 'DAB', 'DENGUE ANTIBODIES, IGG AND IGM', 1350, '2', 'Y'), ('LB', 'SER', 'TYPH', 'TYPHOID ANTIBODIES, IGG AND IGM', 990, '2', 'Y'),
('LB', 'SER', 'LEPT', 'LEPTOSPIRA ANTIBODIES', 1450, '2', 'Y'), ('LB', 'SER', 'CRP', 'C-REACTIVE PROTEIN', 620, '2', 'Y'),
('LB', 'SER', 'HCRP', 'C-REACTIVE PROTEIN, HIGH SENSITIVITY', 890, '2', 'N'), ('LB', 'SER', 'PCT', 'PROCALCITONIN', 3600, '2', 'Y'),
('LB', 'SER', 'ASO', 'ANTISTREPTOLYSIN O', 480, '2', 'N'), ('LB', 'SER', 'RF', 'RHEUMATOID FACTOR', 520, '2', 'N'),
('LB', 'SER', 'ANA', 'ANTINUCLEAR ANTIBODY', 1250, '2', 'N'), ('LB', 'SER', 'DSDN', 'ANTIBODY TO DOUBLE STRANDED DNA', 2200, '2', 'N'),
('LB', 'SER', 'C3', 'COMPLEMENT C3', 1150, '2', 'N'), ('LB', 'SER', 'C4', 'COMPLEMENT C4', 1150, '2', 'N'),
('LB', 'SER', 'IGE', 'IMMUNOGLOBULIN E, TOTAL', 1550, '2', 'N'), ('LB', 'SER', 'IGGM', 'IMMUNOGLOBULINS G, A AND M', 3900, '2', 'N'),
('LB', 'SER', 'HPYL', 'HELICOBACTER PYLORI ANTIGEN', 1650, '5', 'N'), ('LB', 'SER', 'ROTA', 'ROTAVIRUS ANTIGEN', 1150, '5', 'N'),
('LB', 'SER', 'CDIF', 'CLOSTRIDIOIDES DIFFICILE TOXIN', 2850, '5', 'N'), ('LB', 'SER', 'FLU', 'INFLUENZA A AND B RAPID ANTIGEN', 1450, '8', 'Y'),
('LB', 'SER', 'COVA', 'COVID-19 RAPID ANTIGEN', 960, '8', 'Y'), ('LB', 'SER', 'COVP', 'COVID-19 RT-PCR', 2800, '8', 'Y'),
('LB', 'IMM', 'TSH', 'THYROID STIMULATING HORMONE', 890, '2', 'Y'), ('LB', 'IMM', 'FT3', 'FREE T3', 920, '2', 'Y'),
('LB', 'IMM', 'FT4', 'FREE T4', 920, '2', 'Y'), ('LB', 'IMM', 'T3', 'TOTAL T3', 790, '2', 'N'), ('LB', 'IMM', 'T4', 'TOTAL T4', 790, '2', 'N'),
('LB', 'IMM', 'BHCG', 'BETA HCG, QUANTITATIVE', 1250, '2', 'Y'), ('LB', 'IMM', 'CORT', 'CORTISOL', 1650, '2', 'N'),
('LB', 'IMM', 'PRL', 'PROLACTIN', 1350, '2', 'N'), ('LB', 'IMM', 'FSH', 'FOLLICLE STIMULATING HORMONE', 1350, '2', 'N'),
('LB', 'IMM', 'LH', 'LUTEINIZING HORMONE', 1350, '2', 'N'), ('LB', 'IMM', 'PROG', 'PROGESTERONE', 1450, '2', 'N'),
('LB', 'IMM', 'ESTR', 'ESTRADIOL', 1550, '2', 'N'), ('LB', 'IMM', 'TEST', 'TESTOSTERONE', 1550, '2', 'N'),
('LB', 'IMM', 'PTH', 'PARATHYROID HORMONE, INTACT', 2800, '2', 'N'), ('LB', 'IMM', 'VITD', 'VITAMIN D, 25-HYDROXY', 3600, '2', 'N'),
('LB', 'IMM', 'B12', 'VITAMIN B12', 1850, '2', 'N'), ('LB', 'IMM', 'FOLA', 'FOLIC ACID', 1850, '2', 'N'),
('LB', 'IMM', 'PSA', 'PROSTATE SPECIFIC ANTIGEN', 1350, '2', 'Y'), ('LB', 'IMM', 'CEA', 'CARCINOEMBRYONIC ANTIGEN', 1450, '2', 'N'),
('LB', 'IMM', 'AFP', 'ALPHA FETOPROTEIN', 1350, '2', 'N'), ('LB', 'IMM', 'C125', 'CA 125', 1850, '2', 'N'),
('LB', 'IMM', 'C199', 'CA 19-9', 1850, '2', 'N'), ('LB', 'IMM', 'C153', 'CA 15-3', 1850, '2', 'N'),
('LB', 'IMM', 'DIGX', 'DIGOXIN LEVEL', 1950, '2', 'N'), ('LB', 'IMM', 'PHTN', 'PHENYTOIN LEVEL', 1950, '2', 'N'),
('LB', 'IMM', 'VALP', 'VALPROIC ACID LEVEL', 1950, '2', 'N'), ('LB', 'IMM', 'VANC', 'VANCOMYCIN TROUGH LEVEL', 2850, '2', 'N'),
('LB', 'IMM', 'TACR', 'TACROLIMUS LEVEL', 4200, '1', 'N'), ('LB', 'IMM', 'CYCL', 'CYCLOSPORINE LEVEL', 4200, '1', 'N'),
('LB', 'HIS', 'HSM', 'HISTOPATHOLOGY, SMALL SPECIMEN', 1250, '13', 'N'), ('LB', 'HIS', 'HMD', 'HISTOPATHOLOGY, MEDIUM SPECIMEN', 1950, '13', 'N'),
('LB', 'HIS', 'HLG', 'HISTOPATHOLOGY, LARGE SPECIMEN', 2900, '13', 'N'), ('LB', 'HIS', 'FRZ', 'FROZEN SECTION', 5200, '13', 'N'),
('LB', 'HIS', 'PAP', 'CERVICAL CYTOLOGY', 620, '17', 'Y'), ('LB', 'HIS', 'CYTO', 'CYTOLOGY OF BODY FLUID', 1150, '4,6,10,11', 'N'),
('LB', 'HIS', 'FNAB', 'FINE NEEDLE ASPIRATION BIOPSY READING', 1550, '13', 'N'), ('LB', 'PRO', 'P001', 'LIPID PROFILE', 790, '2', 'Y'),
('LB', 'PRO', 'P002', 'LIVER FUNCTION PROFILE', 1250, '2', 'Y'), ('LB', 'PRO', 'P003', 'KIDNEY FUNCTION PROFILE', 520, '2', 'Y'),
('LB', 'PRO', 'P004', 'ELECTROLYTES (SODIUM, POTASSIUM, CHLORIDE)', 690, '2', 'Y'),
('LB', 'PRO', 'P005', 'THYROID PROFILE (FT3, FT4, TSH)', 2400, '2', 'Y'), ('LB', 'PRO', 'P006', 'HEPATITIS B PROFILE', 2200, '2', 'N'),
('LB', 'PRO', 'P007', 'COAGULATION PROFILE', 1250, '3', 'Y'), ('LB', 'PRO', 'P008', 'PRENATAL LABORATORY PROFILE', 1350, '1', 'Y');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('XR', '', 'CHST', 'CHEST PA', 360, '', 'Y'), ('XR', '', 'CHAP', 'CHEST AP', 360, '', 'Y'), ('XR', '', 'CHAL', 'CHEST PA AND LATERAL', 620, '', 'Y'),
('XR', '', 'CHLO', 'CHEST APICOLORDOTIC VIEW', 360, '', 'Y'), ('XR', '', 'CHLD', 'CHEST LATERAL DECUBITUS', 380, '', 'Y'),
('XR', '', 'RIBS', 'RIBS, ONE SIDE', 540, '', 'N'), ('XR', '', 'ABDS', 'ABDOMEN SUPINE AND UPRIGHT', 720, '', 'Y'),
('XR', '', 'ABDP', 'PLAIN ABDOMEN', 420, '', 'Y'), ('XR', '', 'KUB', 'KIDNEY, URETER, BLADDER', 430, '', 'Y'),
('XR', '', 'SKAL', 'SKULL AP AND LATERAL', 720, '', 'Y'), ('XR', '', 'PNS', 'PARANASAL SINUSES, COMPLETE', 880, '', 'Y'),
('XR', '', 'WATR', 'WATERS VIEW', 390, '', 'N'), ('XR', '', 'MAST', 'MASTOIDS', 780, '', 'N'), ('XR', '', 'MAND', 'MANDIBLE', 720, '', 'N'),
('XR', '', 'TMJ', 'TEMPOROMANDIBULAR JOINTS', 820, '', 'N'), ('XR', '', 'NASB', 'NASAL BONES', 520, '', 'N'),
('XR', '', 'ORB', 'ORBITS', 560, '', 'N'), ('XR', '', 'CERV', 'CERVICAL SPINE AP AND LATERAL', 720, '', 'Y'),
('XR', '', 'CERO', 'CERVICAL SPINE WITH OBLIQUES', 1150, '', 'N'), ('XR', '', 'THOR', 'THORACIC SPINE AP AND LATERAL', 760, '', 'Y'),
('XR', '', 'LUMB', 'LUMBOSACRAL SPINE AP AND LATERAL', 820, '', 'Y'), ('XR', '', 'SCOL', 'SCOLIOSIS SERIES', 1350, '', 'N'),
('XR', '', 'PELV', 'PELVIS AP', 480, '', 'Y'), ('XR', '', 'HIP', 'HIP AP AND LATERAL', 680, '', 'Y'),
('XR', '', 'FEMR', 'FEMUR AP AND LATERAL', 680, '', 'Y'), ('XR', '', 'KNEE', 'KNEE AP AND LATERAL', 620, '', 'Y'),
('XR', '', 'KNEB', 'BOTH KNEES, STANDING', 980, '', 'N'), ('XR', '', 'LEG', 'LEG AP AND LATERAL', 620, '', 'Y'),
('XR', '', 'ANKL', 'ANKLE AP AND LATERAL', 560, '', 'Y'), ('XR', '', 'FOOT', 'FOOT AP AND OBLIQUE', 560, '', 'Y'),
('XR', '', 'HEEL', 'CALCANEUS', 480, '', 'N'), ('XR', '', 'SHLD', 'SHOULDER AP AND AXILLARY', 620, '', 'Y'),
('XR', '', 'CLAV', 'CLAVICLE', 420, '', 'N'), ('XR', '', 'SCAP', 'SCAPULA', 520, '', 'N'), ('XR', '', 'HUME', 'HUMERUS AP AND LATERAL', 620, '', 'Y'),
('XR', '', 'ELBO', 'ELBOW AP AND LATERAL', 560, '', 'Y'), ('XR', '', 'FORA', 'FOREARM AP AND LATERAL', 560, '', 'Y'),
('XR', '', 'WRST', 'WRIST AP AND LATERAL', 520, '', 'Y'), ('XR', '', 'HAND', 'HAND AP AND OBLIQUE', 520, '', 'Y'),
('XR', '', 'BONA', 'BONE AGE STUDY', 620, '', 'N'), ('XR', '', 'SKSV', 'SKELETAL SURVEY', 3400, '', 'N'),
('XR', '', 'BABY', 'BABYGRAM', 460, '', 'Y'), ('XR', '', 'ESOP', 'ESOPHAGOGRAM', 1950, '', 'N'),
('XR', '', 'UGIS', 'UPPER GASTROINTESTINAL SERIES', 3200, '', 'N'), ('XR', '', 'SIS', 'SMALL INTESTINAL SERIES', 3600, '', 'N'),
('XR', '', 'BAEN', 'BARIUM ENEMA', 3900, '', 'N'), ('XR', '', 'IVP', 'INTRAVENOUS PYELOGRAPHY', 4600, '', 'N'),
('XR', '', 'CYST', 'CYSTOGRAPHY', 2900, '', 'N'), ('XR', '', 'VCUG', 'VOIDING CYSTOURETHROGRAPHY', 3600, '', 'N'),
('XR', '', 'HSG', 'HYSTEROSALPINGOGRAPHY', 4200, '', 'N'), ('XR', '', 'TTUB', 'T-TUBE CHOLANGIOGRAPHY', 3400, '', 'N'),
('XR', '', 'FIST', 'FISTULOGRAPHY', 2900, '', 'N'), ('XR', '', 'CS', 'CONTRAST STUDY OF A DRAIN OR CATHETER, WITH SPOT VIEWS', NULL, '', 'Y');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('US', '', 'WABD', 'WHOLE ABDOMEN', 1850, '', 'Y'), ('US', '', 'UABD', 'UPPER ABDOMEN', 1250, '', 'Y'),
('US', '', 'LABD', 'LOWER ABDOMEN', 1150, '', 'Y'), ('US', '', 'HBT', 'HEPATOBILIARY TREE AND PANCREAS', 1050, '', 'Y'),
('US', '', 'LIV', 'LIVER', 780, '', 'Y'), ('US', '', 'GBDR', 'GALLBLADDER', 780, '', 'Y'), ('US', '', 'PANC', 'PANCREAS', 780, '', 'N'),
('US', '', 'SPLN', 'SPLEEN', 780, '', 'N'), ('US', '', 'KUB', 'KIDNEYS, URETERS, BLADDER', 1150, '', 'Y'),
('US', '', 'KUBP', 'KIDNEYS, URETERS, BLADDER AND PROSTATE', 1450, '', 'Y'), ('US', '', 'PROS', 'PROSTATE, TRANSRECTAL', 1550, '', 'N'),
('US', '', 'SCRO', 'SCROTUM WITH DOPPLER', 1950, '', 'N'), ('US', '', 'PELV', 'PELVIS, TRANSABDOMINAL', 980, '', 'Y'),
('US', '', 'TVS', 'PELVIS, TRANSVAGINAL', 1250, '', 'Y'), ('US', '', 'OB1', 'OBSTETRIC, FIRST TRIMESTER', 980, '', 'Y'),
('US', '', 'OB2', 'OBSTETRIC, SECOND AND THIRD TRIMESTER', 1050, '', 'Y'), ('US', '', 'BPP', 'BIOPHYSICAL PROFILE', 1450, '', 'Y'),
('US', '', 'CAS', 'CONGENITAL ANOMALY SCAN', 3600, '', 'N'), ('US', '', 'THYR', 'THYROID', 1050, '', 'Y'),
('US', '', 'NECK', 'NECK AND SALIVARY GLANDS', 1250, '', 'N'), ('US', '', 'BRST', 'BREASTS, BOTH', 1650, '', 'Y'),
('US', '', 'CRAN', 'CRANIAL, THROUGH THE FONTANELLE', 1450, '', 'Y'), ('US', '', 'CHST', 'CHEST WITH MAPPING FOR PLEURAL FLUID', 1050, '', 'Y'),
('US', '', 'ABDM', 'ABDOMEN WITH MAPPING FOR ASCITIC FLUID', 1050, '', 'N'), ('US', '', 'SOFT', 'SOFT TISSUE', 980, '', 'N'),
('US', '', 'MSK', 'MUSCULOSKELETAL, ONE JOINT', 1950, '', 'N'), ('US', '', 'DVTS', 'VENOUS DOPPLER, BOTH LEGS', 4200, '', 'Y'),
('US', '', 'ARTD', 'ARTERIAL DOPPLER, BOTH LEGS', 4600, '', 'N'), ('US', '', 'CARO', 'CAROTID DOPPLER', 4200, '', 'Y'),
('US', '', 'REND', 'RENAL ARTERY DOPPLER', 4600, '', 'N'), ('US', '', 'PORT', 'PORTAL VENOUS DOPPLER', 3900, '', 'N'),
('US', '', 'GUID', 'ULTRASOUND GUIDANCE FOR A PROCEDURE', NULL, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('CT', '', 'BRPL', 'BRAIN, PLAIN', 5200, '', 'N'), ('CT', '', 'BRCO', 'BRAIN WITH CONTRAST', 7900, '', 'N'),
('CT', '', 'BRCA', 'BRAIN ANGIOGRAPHY', 12500, '', 'N'), ('CT', '', 'FACE', 'FACIAL BONES WITH 3D RECONSTRUCTION', 7400, '', 'N'),
('CT', '', 'PNSS', 'PARANASAL SINUSES, SCREENING', 4600, '', 'N'), ('CT', '', 'TEMP', 'TEMPORAL BONES', 6900, '', 'N'),
('CT', '', 'NECK', 'NECK WITH CONTRAST', 8900, '', 'N'), ('CT', '', 'CHPL', 'CHEST, PLAIN', 6900, '', 'N'),
('CT', '', 'CHCO', 'CHEST WITH CONTRAST', 9800, '', 'N'), ('CT', '', 'HRCT', 'CHEST, HIGH RESOLUTION', 7900, '', 'N'),
('CT', '', 'PULA', 'PULMONARY ANGIOGRAPHY', 13500, '', 'N'), ('CT', '', 'AORT', 'AORTIC ANGIOGRAPHY', 14800, '', 'N'),
('CT', '', 'CORA', 'CORONARY ANGIOGRAPHY', 18500, '', 'N'), ('CT', '', 'ABPL', 'WHOLE ABDOMEN, PLAIN', 8900, '', 'N'),
('CT', '', 'ABCO', 'WHOLE ABDOMEN WITH CONTRAST', 13900, '', 'N'), ('CT', '', 'ABTR', 'WHOLE ABDOMEN WITH TRIPLE CONTRAST', 15900, '', 'N'),
('CT', '', 'LIV3', 'LIVER, TRIPHASIC', 13900, '', 'N'), ('CT', '', 'STON', 'STONOGRAM', 7900, '', 'N'),
('CT', '', 'UROG', 'UROGRAPHY', 13900, '', 'N'), ('CT', '', 'PELV', 'PELVIS WITH CONTRAST', 9800, '', 'N'),
('CT', '', 'CERV', 'CERVICAL SPINE', 6900, '', 'N'), ('CT', '', 'LUMB', 'LUMBAR SPINE', 6900, '', 'N'),
('CT', '', 'EXTR', 'EXTREMITY WITH 3D RECONSTRUCTION', 8400, '', 'N'), ('CT', '', 'GUID', 'CT-GUIDED BIOPSY', NULL, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('HS', '', 'ECG', 'ELECTROCARDIOGRAM, 12 LEADS', 380, '', 'N'), ('HS', '', 'ECGL', 'ELECTROCARDIOGRAM WITH LONG LEAD II', 480, '', 'N'),
('HS', '', 'ECG3', 'ELECTROCARDIOGRAM, 15 LEADS', 560, '', 'N'), ('HS', '', '2DPL', '2D ECHOCARDIOGRAPHY, PLAIN', 2400, '', 'N'),
('HS', '', '2DDP', '2D ECHOCARDIOGRAPHY WITH DOPPLER', 3900, '', 'N'), ('HS', '', '2DPD', '2D ECHOCARDIOGRAPHY, PEDIATRIC', 3900, '', 'N'),
('HS', '', 'TEE', 'TRANSESOPHAGEAL ECHOCARDIOGRAPHY', 8900, '', 'N'), ('HS', '', 'DSE', 'DOBUTAMINE STRESS ECHOCARDIOGRAPHY', 7900, '', 'N'),
('HS', '', 'TMT', 'TREADMILL STRESS TEST', 2900, '', 'N'), ('HS', '', 'HOLT', '24-HOUR HOLTER MONITORING', 3900, '', 'N'),
('HS', '', 'ABPM', '24-HOUR BLOOD PRESSURE MONITORING', 3200, '', 'N'), ('HS', '', 'TILT', 'TILT TABLE TEST', 4600, '', 'N'),
('HS', '', 'WKUP', 'CARDIAC WORK-UP PACKAGE', 3100, '', 'N'),
('HS', '', 'ABI', 'ANKLE BRACHIAL INDEX', 1450, '', 'N'), ('HS', '', 'PACE', 'PACEMAKER CHECK', NULL, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('NU', '', 'BONE', 'BONE SCAN, WHOLE BODY', 7900, '', 'N'), ('NU', '', 'THSC', 'THYROID SCAN', 3900, '', 'N'),
('NU', '', 'THUP', 'THYROID UPTAKE', 2900, '', 'N'), ('NU', '', 'PARA', 'PARATHYROID SCAN', 8400, '', 'N'),
('NU', '', 'RENO', 'RENAL SCAN WITH GFR', 6900, '', 'N'), ('NU', '', 'RENC', 'RENAL SCAN WITH CAPTOPRIL', 9400, '', 'N'),
('NU', '', 'HIDA', 'HEPATOBILIARY SCAN', 6900, '', 'N'), ('NU', '', 'LUNG', 'LUNG PERFUSION SCAN', 7400, '', 'N'),
('NU', '', 'MYOP', 'MYOCARDIAL PERFUSION SCAN', 18900, '', 'N'), ('NU', '', 'MUGA', 'GATED BLOOD POOL SCAN', 8900, '', 'N'),
('NU', '', 'GIBL', 'GASTROINTESTINAL BLEEDING SCAN', 7900, '', 'N'), ('NU', '', 'RAI', 'RADIOIODINE THERAPY', NULL, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('PT', '', 'EVAL', 'INITIAL EVALUATION', 650, '', 'N'), ('PT', '', 'EXER', 'THERAPEUTIC EXERCISES', 420, '', 'N'),
('PT', '', 'GAIT', 'GAIT TRAINING', 420, '', 'N'), ('PT', '', 'ROM', 'PASSIVE RANGE OF MOTION EXERCISES', 360, '', 'N'),
('PT', '', 'CHPT', 'CHEST PHYSIOTHERAPY', 390, '', 'N'), ('PT', '', 'HMP', 'HOT MOIST PACK', 180, '', 'N'),
('PT', '', 'CRYO', 'CRYOTHERAPY', 180, '', 'N'), ('PT', '', 'TENS', 'TRANSCUTANEOUS ELECTRICAL NERVE STIMULATION', 280, '', 'N'),
('PT', '', 'ES', 'ELECTRICAL STIMULATION', 280, '', 'N'), ('PT', '', 'UST', 'ULTRASOUND THERAPY', 280, '', 'N'),
('PT', '', 'TRAC', 'LUMBAR OR CERVICAL TRACTION', 380, '', 'N'), ('PT', '', 'PARF', 'PARAFFIN BATH', 260, '', 'N'),
('PT', '', 'LASR', 'LASER THERAPY', 520, '', 'N'), ('PT', '', 'BALN', 'BALANCE TRAINING', 420, '', 'N'),
('PT', '', 'BEDP', 'BEDSIDE POSITIONING AND TURNING PROGRAM', 360, '', 'N'), ('PT', '', 'OT', 'OCCUPATIONAL THERAPY SESSION', 620, '', 'N'),
('PT', '', 'SPCH', 'SPEECH THERAPY SESSION', 780, '', 'N'), ('PT', '', 'SWAL', 'SWALLOWING ASSESSMENT', 980, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('PA', '', 'SPIR', 'SPIROMETRY', 1150, '', 'N'), ('PA', '', 'SPBD', 'SPIROMETRY WITH BRONCHODILATOR', 1650, '', 'N'),
('PA', '', 'PFT', 'COMPLETE PULMONARY FUNCTION TEST', 4900, '', 'N'), ('PA', '', 'DLCO', 'DIFFUSING CAPACITY', 2900, '', 'N'),
('PA', '', 'PEFR', 'PEAK EXPIRATORY FLOW RATE', 180, '', 'N'), ('PA', '', 'NEB', 'NEBULIZATION', 120, '', 'N'),
('PA', '', 'O2SA', 'OVERNIGHT OXIMETRY', 1250, '', 'N'), ('PA', '', 'SLEP', 'SLEEP STUDY', 12900, '', 'N'),
('PA', '', '6MWT', 'SIX MINUTE WALK TEST', 980, '', 'N'), ('PA', '', 'INSP', 'INCENTIVE SPIROMETRY TEACHING', 260, '', 'N'),
('PA', '', 'GAS', 'BLOOD GAS ANALYSIS', 1100, '', 'N'), ('PA', '', 'VENT', 'MECHANICAL VENTILATOR SET-UP', NULL, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('AU', '', 'PTA', 'PURE TONE AUDIOMETRY', 780, '', 'N'), ('AU', '', 'SPAU', 'SPEECH AUDIOMETRY', 680, '', 'N'),
('AU', '', 'TYMP', 'TYMPANOMETRY', 620, '', 'N'), ('AU', '', 'OAE', 'OTOACOUSTIC EMISSION TEST', 980, '', 'N'),
('AU', '', 'ABR', 'AUDITORY BRAINSTEM RESPONSE', 3400, '', 'N'), ('AU', '', 'NHS', 'NEWBORN HEARING SCREENING', 750, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('NE', '', 'EEG', 'ELECTROENCEPHALOGRAM, ROUTINE', 2400, '', 'N'), ('NE', '', 'EEGS', 'ELECTROENCEPHALOGRAM, SLEEP DEPRIVED', 2900, '', 'N'),
('NE', '', 'EEGV', 'VIDEO ELECTROENCEPHALOGRAM, 24 HOURS', 15900, '', 'N'), ('NE', '', 'EMG', 'EMG AND NERVE CONDUCTION, TWO LIMBS', 4900, '', 'N'),
('NE', '', 'EMG4', 'EMG AND NERVE CONDUCTION, FOUR LIMBS', 7900, '', 'N'), ('NE', '', 'VEP', 'VISUAL EVOKED POTENTIAL', 3400, '', 'N'),
('NE', '', 'SSEP', 'SOMATOSENSORY EVOKED POTENTIAL', 4200, '', 'N'), ('NE', '', 'TCD', 'TRANSCRANIAL DOPPLER', 4600, '', 'N');

INSERT INTO TRIAL..Exam (Department, Section, Code, Exam, Price, Specimens, Common)
VALUES
('MI', '', 'BRPL', 'MRI OF THE BRAIN, PLAIN', 9800, '', 'N'), ('MI', '', 'BRCO', 'MRI OF THE BRAIN WITH CONTRAST', 14500, '', 'N'),
('MI', '', 'LUMB', 'MRI OF THE LUMBAR SPINE', 10500, '', 'N'), ('MI', '', 'MRCP', 'MR CHOLANGIOPANCREATOGRAPHY', 13900, '', 'N'),
('WC', '', 'MAMB', 'MAMMOGRAPHY, BOTH BREASTS', 2400, '', 'N'), ('WC', '', 'BMD', 'BONE DENSITOMETRY', 2900, '', 'N'),
('WC', '', 'COLP', 'COLPOSCOPY', 3200, '', 'N'),
('EN', '', 'EGD', 'GASTROSCOPY', 6500, '', 'N'), ('EN', '', 'COLO', 'COLONOSCOPY', 8900, '', 'N'), ('EN', '', 'ERCP', 'ERCP', NULL, '', 'N');

INSERT INTO BUILD_FILE..tbCoLabExam (LabExamID, LabExam, Status, Common, LabSectionID, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', Common, Section, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'LB';

UPDATE BUILD_FILE..tbCoLabExam SET Stat = 'Y' WHERE LabExamID IN ('ABG', 'TROP', 'XMAT');
UPDATE BUILD_FILE..tbCoLabExam SET Stat = 'N' WHERE LabSectionID = 'HIS';
UPDATE BUILD_FILE..tbCoLabExam SET Status = 'I' WHERE LabExamID = 'UKET';

INSERT INTO BUILD_FILE..tbCoXrayExam (XrayExamID, XrayExam, Status, Common, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', Common, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'XR';

INSERT INTO BUILD_FILE..tbCoUltraExam (UltraExamID, UltraExam, Status, Common, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', Common, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'US';

INSERT INTO BUILD_FILE..tbCoCTExam (CTExamID, CTExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'CT';

INSERT INTO BUILD_FILE..tbCoHSExam (HSExamID, HSExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'HS';

INSERT INTO BUILD_FILE..tbCoNucExam (NucExamID, NuclearExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'NU';

INSERT INTO BUILD_FILE..tbCoPTExam (PTExamID, PTExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'PT';

INSERT INTO BUILD_FILE..tbCoRTSExam (RTSExamID, RTSExam, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department = 'PA';

INSERT INTO BUILD_FILE..tbCoOtherRevenue (OtherSectionID, OtherRevenueID, OtherRevenue, Status, RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH)
SELECT Department, Code, Exam, 'A', RateA, RateB, RateC, RateD, RateE, RateF, RateG, RateH
FROM TRIAL..PricedExam WHERE Department IN ('AU', 'NE', 'MI', 'WC', 'EN');

INSERT INTO BUILD_FILE..tbCoLabSpecimen (SpecimenID, Specimen)
VALUES
('1', 'Whole blood'), ('2', 'Serum'), ('3', 'Citrated plasma'), ('4', 'Urine'), ('5', 'Stool'), ('6', 'Sputum'), ('7', 'Cerebrospinal fluid'),
('8', 'Throat swab'), ('9', 'Wound swab'), ('10', 'Pleural fluid'), ('11', 'Ascitic fluid'), ('12', 'Semen'), ('13', 'Tissue'),
('14', 'Arterial blood'), ('15', 'Joint fluid'), ('16', 'Skin scraping'), ('17', 'Cervical smear');

INSERT INTO BUILD_FILE..tbCoLabSpecimenExam (LabExamID, SpecimenID)
SELECT e.Code, s.SpecimenID
FROM TRIAL..Exam e
INNER JOIN BUILD_FILE..tbCoLabSpecimen s ON ',' + e.Specimens + ',' LIKE '%,' + s.SpecimenID + ',%'
WHERE e.Department = 'LB';

INSERT INTO BUILD_FILE..tbCoLabProfile (ProfileID, LabExamID)
VALUES
('P001', 'CHOL'), ('P001', 'TRIG'), ('P001', 'HDL'), ('P001', 'LDL'), ('P001', 'VLDL'),
('P002', 'AST'), ('P002', 'ALT'), ('P002', 'ALP'), ('P002', 'TBIL'), ('P002', 'DBIL'), ('P002', 'TP'), ('P002', 'ALB'),
('P003', 'BUN'), ('P003', 'CREA'), ('P003', 'URIC'),
('P004', 'NA'), ('P004', 'K'), ('P004', 'CL'),
('P005', 'FT3'), ('P005', 'FT4'), ('P005', 'TSH'),
('P006', 'HBSA'), ('P006', 'AHBS'), ('P006', 'AHBC'), ('P006', 'HBEA'),
('P007', 'PT'), ('P007', 'APTT'), ('P007', 'CTBT'),
('P008', 'CBC'), ('P008', 'BTYP'), ('P008', 'URIN'), ('P008', 'HBSA'), ('P008', 'VDRL'), ('P008', 'FBS');
