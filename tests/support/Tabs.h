#pragma once

#include "Nurse.h"

#include <QTabBar>
#include <QTabWidget>
#include <QTest>

// With the mouse on a tab, by its position or by a part of its caption
inline void ClickTab(QWidget &window, const QString &tabs, int tab, Where where = Where::current())
{
    QTabBar *bar = Find<QTabWidget>(window, tabs, where).tabBar();
    QTest::mouseClick(bar, Qt::LeftButton, {}, bar->tabRect(tab).center());
    QTest::qWait(1);    // a new page shows itself
}

inline void ClickTab(QWidget &window, const QString &tabs, const QString &caption, Where where = Where::current())
{
    const QTabWidget &book = Find<QTabWidget>(window, tabs, where);
    for (int tab = 0; tab < book.count(); ++tab) {
        if (book.tabText(tab).remove(u'&').contains(caption))
            return ClickTab(window, tabs, tab, where);
    }
    Fail(u"No tab reads "_s + caption, where);
}
