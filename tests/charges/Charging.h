#pragma once

#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "TrialItems.h"
#include "charges/posting/frmCharge.h"
#include "dialogs/frmSearch.h"
#include "startup/frmSupervisorAccessCode.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

// A nurse at the charge window. Nursing services ask for no mark-up unless a test switches that on again.
struct Charging {
    explicit Charging(const QString &admission = Trial::Ordinary) : admission(admission)
    {
        hospital.Set(u"UseNewNurseMarkUp"_s, u"0"_s);
    }

    // "isstat = 1, CashStatRate = 30"
    void SetInfo(const QString &columns) { Change(u"UPDATE PATIENT_DATA..tbHospitalInfo SET "_s + columns); }
    void Change(const QString &sql) { hospital.Inside().Query(sql); }

    frmCharge &Open(ChargeMode mode = ChargeMode::Ward)
    {
        window = std::make_unique<frmCharge>(hospital.Station(), hospital.Patient(admission), mode, nullptr);
        return *window;
    }

    void Keys(const QString &keys) { TypeKeys(*window, keys); }
    EntryGrid &Grid() { return Find<EntryGrid>(*window, u"mshflexEntry"_s); }
    ListGrid &List() { return Find<ListGrid>(*window, u"mshflexList"_s); }
    void ClickEntry(int row, int column) { ClickCell(*window, u"mshflexEntry"_s, row, column); }

    // From the department on, as on the screen
    QString Line(int row)
    {
        QStringList cells;
        for (int column = SheetColumn::Department; column < Grid().model()->columnCount(); ++column)
            cells.append(Grid().Text(row, column));
        return cells.join(u'|');
    }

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
        WhenAsked<frmTransaction_UserValidation>(LogInAs(user));
    }

    void Save(const QStringList &onPaper = {}, Where where = Where::current())
    {
        ExpectConfirmation();
        ExpectMessage(u"Print Charge Slip."_s, Answer::No, where);
        ExpectReport(onPaper, {}, where);
        Click(*window, u"Command1_0"_s, where);
        QTest::qWait(1);
    }

    // The first line of the list with this item that is a charge, or a credit
    int Listed(const QString &item, bool isCredit = false)
    {
        QTest::qWait(1);
        for (int row = 0; row < List().Count(); ++row) {
            const auto charge = List().Item<PostedCharge>(row);
            if (charge.line.code == item && charge.IsCredit() == isCredit)
                return row;
        }
        Fail(item + u" is not listed"_s);
        return 0;
    }

    void Revoke(const QString &item)
    {
        const int row = Listed(item);
        ExpectMessage(u"Are you sure you want to revoke"_s);
        WhenAsked<frmTransaction_UserValidation>(LogInAs(u"NURSE1"_s, u"NOT GIVEN"_s));
        Choose(*window, u"mshflexList"_s, row);
    }

    // "a|b; c|d"
    QString Stored(const QString &sql)
    {
        const Result rows = hospital.Inside().Query(sql);
        QStringList lines;
        for (const Row &row : rows) {
            QStringList cells;
            for (int column = 0; column < rows.Columns().size(); ++column)
                cells.append(row.Text(column));
            lines.append(cells.join(u'|'));
        }
        return lines.join(u"; "_s);
    }

    Hospital hospital;
    const QString admission;
    std::unique_ptr<frmCharge> window;
};
