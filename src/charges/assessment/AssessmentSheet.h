#pragma once

#include "AssessmentSlip.h"
#include "Assessments.h"
#include "charges/sheet/ChargeSheet.h"
#include "window/Posting.h"

struct AssessmentTexts {
    QString saveAgain;    // after the user was not confirmed
    QString revokedNoReprint;
    QString alreadyRevoked;
    QString alreadyProcessed;
    QString revokeAgain;
    QString noRightToRevoke;
};

// The base of the two assessment windows: one save, list, reprint, revocation and slip
class AssessmentSheet : public ChargeSheet
{
    Q_OBJECT

protected:
    struct Remark {
        QString department;
        QString text;
    };

    AssessmentSheet(Station &station, const Patient &patient, const QString &caption, AssessmentKind kind,
                    const AssessmentTexts &texts, QWidget *parent);

    void Open(const SheetRules &rules);    // last in the constructor

    // What a save asks of its window, in this order. When ConfirmSave says no, it has told the nurse why.
    virtual bool ConfirmSave() = 0;
    virtual bool NeedsRequestingDoctor() const = 0;
    virtual FurtherValues EntryValues(const std::optional<Doctor> &doctor) = 0;
    virtual NumberFor Numbering(const QList<ChargeLine> &lines) const = 0;

    virtual bool IsReprintBarred(const Row &line) const = 0;
    virtual QString SlipRemarks(const QList<Remark> &, bool /*isReprint*/) const { return {}; }

private:
    void Save() override;
    void ShowSaved(const AssessmentSlip &slip);
    void ReadList() override;
    void Reprint(int row) override;
    QList<Remark> ListedRemarks(const QString &number) const;
    void Revoke(int row) override;
    void RefuseUnlessOpen(const Row &line) const;

    const AssessmentKind m_kind;
    const AssessmentTexts m_texts;
    Posting m_posting{m_station, this};
};
