#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "window/RecordEdit.h"

#include <QDateTime>

#include <optional>

struct Station;

// What a plan and a template have in common
struct CareTexts {
    QString activityLevel, dietInstruction, treatment, whatToObserve, consideration;

    bool operator==(const CareTexts &) const = default;
};

struct HomeCarePlan {
    CareTexts texts;
    QString templateCode, templateTitle;
    QString doctor;
    QDateTime followUp;
    QString receivedBy;
    QDateTime received;
    QString guardian, dischargeNurse;
    bool isStored = false;

    bool IsStored() const { return isStored; }
    bool operator==(const HomeCarePlan &) const = default;
};
QList<RecordField<HomeCarePlan>> PlanFields();

// The day of the follow-up. Invalid where it is not after the day of the receipt: then the nurse has picked none, and
// both are the day on which the plan was written.
QDate FollowUpDay(const HomeCarePlan &plan);
bool IsSameName(const QString &doctor, const QString &other);    // whatever their capitals, and the blanks around them

// Saved with a plan, and never read back
struct PlanHead {
    QString admission, name, age;
    QDate date;
    QDate proposedFollowUp;    // nobody has picked this day, so it is not printed
};

// Its dates come without their time
std::optional<HomeCarePlan> ReadHomeCarePlan(Station &station, const QString &admission);
// In the caller's transaction
void SaveHomeCarePlan(Station &station, const PlanHead &head, const HomeCarePlan &plan, const QString &userId);

// A station's ready-made plan
struct CareTemplate {
    QString code;    // empty for a new one
    QString title;
    bool isActive = false;
    CareTexts texts;
};

Result GetCareTemplates(Station &station);
Result FindActiveCareTemplates(Station &station, const QString &titleStart);
// For a row of these lists. The texts are read anew, and are empty when the template is gone.
CareTemplate ReadCareTemplate(Station &station, const Row &listed);
QList<RecordField<CareTemplate>> TemplateFields();
// Refused when it is gone
CareTemplate FindCareTemplate(Station &station, const QString &code);
Receipt SaveCareTemplate(Station &station, const CareTemplate &entered, const QString &userId);
