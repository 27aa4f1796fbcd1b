#pragma once

#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "Stored.h"
#include "TrialItems.h"
#include "charges/posting/PostedCharges.h"
#include "charges/sheet/ChargeSheet.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

// A nurse at one of the charge sheets, in a hospital of her own
template <typename Sheet>
struct AtSheet {
    explicit AtSheet(const QString &admission) : admission(admission) { }

    // "isstat = 1, CashStatRate = 30"
    void SetInfo(const QString &columns) { Change(u"UPDATE PATIENT_DATA..tbHospitalInfo SET "_s + columns); }
    void Change(const QString &sql) { hospital.Inside().Query(sql); }

    template <typename... Arguments>
    Sheet &Open(Arguments... arguments)
    {
        window = std::make_unique<Sheet>(hospital.Station(), hospital.Patient(admission), arguments..., nullptr);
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

    // "a|b; c|d"
    QString Stored(const QString &sql) { return StoredRows(hospital, sql).join(u"; "_s); }

    // The first line of the list with this item that is a charge, or a credit
    int Listed(const QString &item, bool isCredit = false)
    {
        QTest::qWait(1);
        for (int row = 0; row < List().Count(); ++row) {
            const auto charge = List().template Item<PostedCharge>(row);
            if (charge.line.code == item && charge.IsCredit() == isCredit)
                return row;
        }
        Fail(item + u" is not listed"_s);
        return 0;
    }

    Hospital hospital;
    const QString admission;
    std::unique_ptr<Sheet> window;
};
