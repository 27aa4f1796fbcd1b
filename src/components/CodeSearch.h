#pragma once

#include "RatedItem.h"
#include "data/Patient.h"
#include "platform/messages/Refusal.h"

#include <optional>

class QLineEdit;
struct Station;

enum class DoctorName { Short, WithMiddleName };

// Finds a coded entry of the hospital's catalogues: by its exact code, or else by the beginning of its code or
// name, from a list that the nurse picks from. Nothing when she picks none.
std::optional<Doctor> FindDoctor(Station &station, QWidget *parent, const QString &key,
                                 DoctorName form = DoctorName::Short);

// Who has exactly that code, or alone has exactly that name; never opens a list
std::optional<Doctor> ExactDoctor(Station &station, const QString &key);

// Before a save: a code that she has typed where a doctor's name is stored becomes his name. Any other text stays.
void NameDoctorOfCode(Station &station, QLineEdit &box);

// Whether the list has anybody for the beginning of a code or name
bool HasDoctorsBeginning(Station &station, const QString &key);

struct Diet {
    QString code;
    QString name;
    QString remarks;
};
std::optional<Diet> FindDiet(Station &station, QWidget *parent, const QString &key);

struct Diagnosis {
    QString code;    // ICD-10
    QString description;
};
enum class WithCaseRates { No, Yes };    // also the codes that only the insurer's catalogue has
std::optional<Diagnosis> FindDiagnosis(Station &station, QWidget *parent, const QString &key,
                                       WithCaseRates insured = WithCaseRates::No);

// How often a medicine is given
struct Dosage {
    QString code;
    QString name;
    double frequency = 0;    // doses in a day
};
std::optional<Dosage> FindDosage(Station &station, QWidget *parent, const QString &key);
std::optional<Dosage> DosageByCode(Station &station, const QString &code);    // never opens a list

struct NamedCode {
    QString code;
    QString name;
};
std::optional<NamedCode> FindService(Station &station, QWidget *parent, const QString &key);
std::optional<NamedCode> FindStation(Station &station, QWidget *parent, const QString &key);

// For a key that matches nothing, FindExam and FindOtherRevenue open no list but throw this, so that one can be tried
// after the other
struct UnknownCode : Refused {
    UnknownCode() : Refused({u"Code does not exist."_s}) { }
};
std::optional<RatedItem> FindExam(Station &station, QWidget *parent, const QString &department, const QString &key);
std::optional<RatedItem> FindOtherRevenue(Station &station, QWidget *parent, const QString &section,
                                          const QString &key);

// Whether the text means an examination of the department's own catalogue, or of its other revenue: by its code, its
// name or the beginning of that, such as "SODI" or "BLOOD CULTURE". The first word, such as "FASTING", is not enough.
bool IsExam(Station &station, const QString &department, bool isOtherRevenue, const QString &text);

// A procedure of the operating room. There is no other catalogue: a key that matches nothing opens the whole list.
std::optional<RatedItem> FindOperation(Station &station, QWidget *parent, const QString &key);

// The code of a medicine or supply of the location. With the setting Bygeneric the medicines go by generic name.
std::optional<QString> PickDrug(Station &station, QWidget *parent, const QString &text, const QString &location);

// The same for a request, which with that setting may also name a generic. One that is picked as a brand stays one,
// also where a generic has its code.
struct PickedDrug {
    QString code;
    bool isBrand = false;
};
std::optional<PickedDrug> PickDrugOrGeneric(Station &station, QWidget *parent, const QString &text,
                                            const QString &location);
