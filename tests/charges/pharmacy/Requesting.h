#pragma once

#include "Hospital.h"
#include "Paper.h"
#include "Requests.h"
#include "SignAs.h"
#include "Stored.h"
#include "TrialItems.h"
#include "charges/pharmacy/ItemEntry.h"
#include "orders/frmRequestingDoctor.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

namespace Item = Trial::Item;

inline const QString entryGrid = u"mshflexEntry"_s;
inline const QString saveButton = u"cmdMedOption_0"_s;
inline const QString deleteButton = u"cmdMedOption_2"_s;

inline EntryGrid &Grid(QWidget &window)
{
    return Find<EntryGrid>(window, entryGrid);
}

// Each row of the entry grid as "code|description|frequency|quantity|amount|remarks|STAT"; an empty one as ""
inline QStringList Rows(QWidget &window)
{
    QStringList rows;
    for (int row = 0; row < Grid(window).model()->rowCount(); ++row) {
        QStringList cells;
        for (int column = ItemEntry::Code; column <= ItemEntry::Stat; ++column)
            cells.append(Grid(window).Text(row, column));
        rows.append(cells.join(QString()).isEmpty() ? QString() : cells.join(u'|'));
    }
    return rows;
}

inline void AnswerDoctor(const QString &code = u"D001"_s)
{
    WhenAsked<frmRequestingDoctor>([code](QWidget &dialog) {
        Type(dialog, u"txtCode"_s, code);
        Click(dialog, u"cmdOK"_s);
    });
}

inline void Dismiss(QWidget &dialog)
{
    Press(dialog, Qt::Key_Escape);
}

inline void LetDepartmentsWork(Hospital &hospital)
{
    hospital.SetClock(hospital.Inside().Now().addSecs(90));
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
}
