#pragma once

#include "platform/text/Literals.h"

#include <QList>
#include <QStringView>

// The patient's profile, declared once: what each field is called, which boxes stand beside it and where it is
// kept. The page, the reading, the saving and the printed form all go by this list.

enum class Record {
    Admission,    // as the patient search knows it; never written here
    History,      // PATIENT_DATA..tbPatientHistory, which out-patients do not have
    Profile,      // STATION..tbNurseProfile
    Allergies,    // PATIENT_DATA..tbMasterAllergies: one row a person, shared with other programs
};

struct ProfilePlace {
    Record record;
    QStringView column;
    int argument = 0;    // of STATION..Nurse_Save_Profile, where that procedure writes the column
};

// Captions and codes are separated by "|". Boxes with codes are kept as codes, in a few numbered columns: those of
// "PH" are PH1, PH2 and so on. Boxes without codes write their captions into the field's text.
struct CheckBoxes {
    QStringView name;
    QStringView captions;
    QStringView codes = {};
    ProfilePlace place = {};
    int columns = 0;
};

struct ProfileField {
    QStringView name;    // of the text; a field of boxes alone has none
    QStringView label;
    QList<ProfilePlace> places;    // where several of them have a text, the last one holds
    CheckBoxes boxes = {};

    bool IsEditable() const { return places.isEmpty() || places.last().record != Record::Admission; }
    int MaxLength() const;    // of the narrowest column that keeps the text
};

enum Section { AdmittingInformation, PhysicalExamination, CourseInTheWard, ReviewOfSystems };

struct ProfileSection {
    QStringView title;
    QList<ProfileField> fields;
};

const QList<ProfileSection> &ProfileSections();    // in the order of Section
QList<ProfileField> ProfileFields();               // of all sections
