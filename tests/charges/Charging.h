#pragma once

#include "AtSheet.h"
#include "SignAs.h"
#include "charges/posting/frmCharge.h"
#include "dialogs/frmSearch.h"
#include "startup/frmSupervisorAccessCode.h"

#include <QTest>

// A nurse at the charge window. Nursing services ask for no mark-up unless a test switches that on again.
struct Charging : AtSheet<frmCharge> {
    explicit Charging(const QString &admission = Trial::Ordinary) : AtSheet(admission)
    {
        hospital.Set(u"UseNewNurseMarkUp"_s, u"0"_s);
    }

    frmCharge &Open(ChargeMode mode = ChargeMode::Ward) { return AtSheet::Open(mode); }

    static void PickDosage(const QString &code)
    {
        WhenAsked<frmSearch>([code](QWidget &list) {
            Type(list, u"txtSearch"_s, code);
            Choose(list, u"mshResult"_s, 0);
        });
    }

    static void ExpectConfirmation(const QString &user = u"NURSE2"_s)
    {
        ExpectMessage(u"Do you want to proceed in saving these charges?"_s);
        SignAs(user);
    }

    void Save(const QStringList &onPaper = {}, Where where = Where::current())
    {
        ExpectConfirmation();
        ExpectMessage(u"Print Charge Slip."_s, Answer::No, where);
        ExpectReport(onPaper, {}, where);
        Click(*window, u"Command1_0"_s, where);
        QTest::qWait(1);
    }

    void Revoke(const QString &item)
    {
        const int row = Listed(item);
        ExpectMessage(u"Are you sure you want to revoke"_s);
        SignAs(u"NURSE1"_s, u"NOT GIVEN"_s);
        Choose(*window, u"mshflexList"_s, row);
    }
};
