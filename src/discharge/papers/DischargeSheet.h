#pragma once

#include "platform/database/Result.h"
#include "window/RecordEdit.h"

#include <optional>

struct Settings;
struct Station;

// A hospital uses one of three sheets, which share the stored record
enum class SheetKind {
    Plain,         // instructions and medications as two texts
    TwoSaves,      // the same, the medications on a tab with its own Save
    Structured,    // medicines and appointments as lines
};

enum class SheetOpener { Census, PlainOrder, CaseRateOrder };
SheetKind ChooseSheet(const Settings &settings, SheetOpener opener);

// Whether the hospital writes the medicines as text. One does so from the census and the plain order, though the sheet
// that its case-rate order opens has lines for them.
bool HasMedicationsText(const Settings &settings);

// timeA, timeB and timeC are the columns "A", "P" and "N"
struct TakeHomeMedicine {
    QString drug, dose, frequency, duration, timeA, timeB, timeC, time, quantity, route, remarks;

    bool operator==(const TakeHomeMedicine &) const = default;
};

struct ReturnAppointment {
    QString doctor, specialization, clinic, date, remarks, doctorId, specializationId;

    bool operator==(const ReturnAppointment &) const = default;
};

// What the nurse writes. The follow-up is with the doctor `checkUpTo`, on the day `checkUpInOn`, which may be any text.
struct SheetEntries {
    QString instructions, medications, checkUpTo, checkUpInOn;

    // Only on the structured sheet
    QString diet, foodAllergy, drugAllergy, agencyReferral, activity;
    QList<TakeHomeMedicine> medicines;
    QList<ReturnAppointment> appointments;

    bool operator==(const SheetEntries &) const = default;
};

// What a sheet says of its patient
struct SheetHead {
    QString civilStatus, sex, age, physician, finalDiagnosis;
};

struct DischargeSheet {
    std::optional<SheetHead> head;    // nothing until a sheet was saved
    SheetEntries entries;
    int transNum = 0;
};

namespace DischargeListColumn {
enum { Admission, Room, Name, Discharged, Ordered, Admitted };
}
Result GetPatientsGoingHome(Station &station);

// Throws where any part cannot be read, since a save would delete what is missing
DischargeSheet ReadDischargeSheet(Station &station, SheetKind kind, const QString &admission);

// All medicines together are one field, and so are all appointments
QList<RecordField<DischargeSheet>> SheetFields();

enum class SheetSave { AndPrint, AsDraft };

struct SheetChange {
    SheetKind kind;
    SheetSave save;
    QString admission;
    DischargeSheet present;
    SheetEntries entered;
    QString userId;
};
// The record, the medicines and the appointments, in the caller's transaction
void SaveDischargeSheet(Station &station, const SheetChange &change);
