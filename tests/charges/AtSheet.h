#pragma once

#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "TrialItems.h"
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
    std::unique_ptr<Sheet> window;
};
