#include "ProfileFields.h"

// The captions go into stored texts and are looked for there again, so their spelling stays as it is.
const QList<ProfileSection> &ProfileSections()
{
    using enum Record;
    static const QList<ProfileSection> sections{
        {u"Admitting Information",
         {
             {u"txtMannerOfAdmission", u"Manner of Admission:", {{Admission, u"HowAdmitted"}}},
             {u"txtADMDiagnosis", u"Admitting Diagnosis:", {{Admission, u"ADMDiagnosis"}, {History, u"ADMDiagnosis"}}},
             {u"txtChiefComplaints",
              u"Chief Complaints:",
              {{Admission, u"ChiefComplaint"}, {History, u"ChiefComplaint"}}},
             {u"txtImpression", u"Admitting Impression:", {{Admission, u"AdmittingImpression"}}},
             {u"txtBriefHistory", u"Brief History:", {{Profile, u"BriefHistory", 3}, {History, u"BriefHistory"}}},
             {u"txtAllergyOthers",
              u"Allergies:",
              {{Allergies, u"Others"}},
              {u"chkAllergy",
               u"Fish (tuna)|Eggs|Shrimps|Crabs|Chicken|Salted Fish|Anchovy Sauce|Penicillin|Aspirin|Urobison (IVP)|"
               "Pollens|House Dust",
               u"F1|F2|F3|F4|F5|F6|F7|M1|M2|M3|O1|O2",
               {Allergies, u"AllergyID"},
               12}},
             {u"txtPastHistory",
              u"Past History:",
              {{Profile, u"PastHistory", 28}},
              {u"chkPH",
               u"Measles|Whooping Cough|Mumps|Chicken Pox|Tonsilitis|Scarlet Fever|Diptheria|Rheumatic Fever|"
               "Typhoid Fever|"
               "Malaria|Pleurisy|Asthma|Influenza|Arthritis|Amoebiasis|HIV|Gonorrhea|Syphilis",
               u"1|2|3|4|5|6|7|8|9|10|11|12|13|14|15|16|17|18",
               {Profile, u"PH", 13},
               4}},
             {{},
              u"Personal & Social History",
              {},
              {u"chkPSH", u"Smoking|Alcohol Intake|Use of Prohibited Drugs", u"1|2|3", {Profile, u"PSH", 17}, 3}},
             {u"txtFMOthers",
              u"Family History:",
              {{Profile, u"Others", 26}},
              {u"chkFH",
               u"Cancer|Tuberculosis|Kidney Disease|Heart Disease|Diabetes|Henophilia|Arthritis|Nervous",
               u"1|2|3|4|5|6|7|8",
               {Profile, u"FH", 20},
               4}},
         }},
        {u"Physical Examination",
         {
             {u"txtSurvey", u"General Survey", {{Profile, u"GeneralSurvey"}}},
             {u"txtSkin",
              u"Skin",
              {{Profile, u"PEskin", 4}},
              {u"chkSkin", u"warm|moist|no pallor|no jaundice|Itching/Burning|Lesions|Rash/Sores"}},
             {u"txtHeadNeck",
              u"Head/ Neck",
              {{Profile, u"PEheadneck", 5}},
              {u"chkHeadNeck", u"anicteric sclera|pink palpebral conjunctive|no TPC|no CLAD|no nasal discharge"}},
             {u"txtThorax",
              u"Thorax",
              {{Profile, u"PEthorax", 6}},
              {u"chkThorax",
               u"symmetrical chest expansion|no retractions|normal rate regular rhythm|a dynamic precordium|clear "
               "breath sounds|(-) murmur"}},
             {u"txtAbdomen",
              u"Abdomen",
              {{Profile, u"PEabdomen", 7}},
              {u"chkAbdomen", u"flabby|soft|normo active bowel sound|(+) direct tenderness at the lumbar aread"}},
             {u"txtExtremeties",
              u"Extremeties",
              {{Profile, u"PEextremeties", 8}},
              {u"chkExtremities", u"full and equal pulses|no edema|no gross deformities"}},
             {u"txtLympNodes",
              u"Lymp Nodes",
              {{Profile, u"PElympnodes", 9}},
              {u"chkLymph", u"Easy Bruising|Gums Bleed Easily|Enlarged Glands"}},
             {u"txtGenitalia", u"Genitalia", {{Profile, u"PEgenitalia", 10}}},
             {u"txtRectal", u"Rectal", {{Profile, u"PErectal", 11}}},
             {u"txtNeurological",
              u"Neuro Exam",
              {{Profile, u"PEneurological", 12}},
              {u"chkNeuro", u"Loss of Strength|Numbness|Headaches|Tremors|Memory Loss"}},
             {u"txtOtherPE",
              u"Other Physical Examination Data:",
              {{Profile, u"PEOthers", 27}, {History, u"PhysicalExamination"}}},
         }},
        {u"Course in the Ward",
         {
             {u"txtCourseWard", u"Course in the Ward", {{Profile, u"CourseWard", 32}}},
         }},
        {u"Review of Systems",
         {
             {u"txtConsti",
              u"Constitutional",
              {{Profile, u"PEConstitutional"}},
              {u"chkConsti", u"Weight Loss|Fatigue|Fever"}},
             {u"txtHead",
              u"Head",
              {{Profile, u"HeadReview"}},
              {u"chkHead", u"Dizziness|Headache|Loss of consciousness"}},
             {u"txtEyes",
              u"Eyes",
              {{Profile, u"PEEyes"}},
              {u"chkEyes", u"Glasses/Contacts|Eye Pain|Double Vision|Cataracts"}},
             {u"txtENT",
              u"Ear/Nose/ Throat",
              {{Profile, u"PEENT"}},
              {u"chkENT", u"Difficuly Hearing|Ringing in Ears|Vertigo|Sinus Trouble|Nasal Stuffiness|Sore Throat"}},
             {u"txtCardio",
              u"Cardio- Vascular",
              {{Profile, u"PECardioVascular"}},
              {u"chkCardio",
               u"Murmur|Chest Pain|Palpitations|Dizziness|Fainting Spells|Shortness of Breath|Swelling Ankles|"
               "Difficulty Lying Flat"}},
             {u"txtRespiratory",
              u"Respiratory",
              {{Profile, u"PERespiratory"}},
              {u"chkRespiratory", u"Cought|Coughing Blood|Wheezing|Chils"}},
             {u"txtGastro",
              u"Gastro- Intestinal",
              {{Profile, u"PEGastroIntestinal"}},
              {u"chkGastro",
               u"Heartburn/ Reflux|Nausea/ Vomiting|Constipation|Change in BMs|Abdominal Pain|Jaundice|Diarrhea|"
               "Black or Bloody BM"}},
             {u"txtGenitourinary",
              u"Geni- Tourinary",
              {{Profile, u"PEGenitourinary"}},
              {u"chkGeni",
               u"Burning/ Frequency|Nighttime|Blood in Urine|Erectile Dysfunction|Abnormal Discharge|Bladder Leakage"}},
             {u"txtMuscu",
              u"Musculo Skeletal",
              {{Profile, u"PEMuscuskeletal"}},
              {u"chkMuscu", u"Joint Paint/ Swelling|Stiffness|Muscle Pain|Back Pain"}},
             {u"txtOtherReview", u"Other Review of Systems Data", {{Profile, u"OtherReview"}}},
         }},
    };
    return sections;
}

int ProfileField::MaxLength() const
{
    int length = std::numeric_limits<int>::max();
    for (const ProfilePlace &place : places) {
        if (place.record == Record::Allergies || place.column == u"ADMDiagnosis" || place.column == u"ChiefComplaint")
            length = qMin(length, 500);
        else if (place.record == Record::History)
            length = qMin(length, 4000);
    }
    return length;
}

QList<ProfileField> ProfileFields()
{
    QList<ProfileField> fields;
    for (const ProfileSection &section : ProfileSections())
        fields += section.fields;
    return fields;
}
