#include "Screen.h"

#include "platform/text/Literals.h"

#include <QAbstractButton>
#include <QGroupBox>
#include <QLabel>
#include <QMenuBar>
#include <QTabBar>
#include <QTemporaryFile>

bool UseWardScreen()
{
    static QTemporaryFile description;
    if (qgetenv("QT_QPA_PLATFORM") != "offscreen" || !description.open())
        return false;
    description.write(R"({"screens": [{"name": "ward", "x": 0, "y": 0, "width": 1366, "height": 768,
                                       "logicalDpi": 96, "logicalBaseDpi": 96, "dpr": 1}]})");
    description.flush();
    return qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" + description.fileName().toLocal8Bit());
}

QStringList AltKeyClashes(const QWidget &window)
{
    QStringList buttons, tabs, others;
    for (const QWidget *widget : window.findChildren<QWidget *>()) {
        if (widget->window() != &window || !widget->isVisible() || !widget->isEnabled())
            continue;
        if (const auto *button = qobject_cast<const QAbstractButton *>(widget)) {
            buttons.append(button->text());
        } else if (const auto *label = qobject_cast<const QLabel *>(widget); label && label->buddy()) {
            others.append(label->text());
        } else if (const auto *group = qobject_cast<const QGroupBox *>(widget)) {
            others.append(group->title());
        } else if (const auto *bar = qobject_cast<const QTabBar *>(widget)) {
            for (int tab = 0; tab < bar->count(); ++tab)
                tabs.append(bar->isTabVisible(tab) ? bar->tabText(tab) : QString());
        } else if (qobject_cast<const QMenuBar *>(widget)) {
            for (const QAction *menu : widget->actions())
                others.append(menu->isVisible() ? menu->text() : QString());
        }
    }

    QStringList clashes;
    for (const QStringList &rivals : {others + buttons, others + tabs}) {
        QHash<QKeySequence, QString> owners;
        for (const QString &caption : rivals) {
            const QKeySequence key = QKeySequence::mnemonic(caption);
            if (!key.isEmpty() && owners.contains(key))
                clashes.append(u"\"%1\" and \"%2\""_s.arg(owners[key], caption));
            owners[key] = caption;
        }
    }
    clashes.removeDuplicates();
    return clashes;
}
