#include "ChartPage.h"

#include "platform/Keys.h"

#include <QKeyEvent>
#include <QPlainTextEdit>
#include <QPushButton>

namespace {

QWidget *TabStopBefore(const QWidget &widget)
{
    QWidget *before = widget.previousInFocusChain();
    while (before != &widget && !(before->isVisible() && before->isEnabled() && before->focusPolicy() & Qt::TabFocus))
        before = before->previousInFocusChain();
    return before;
}

}

ChartPage::ChartPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_patient(patient), m_mode(mode)
{
}

// A Tab within a note has led her to its button. What she types on still belongs to the note.
void ChartPage::keyPressEvent(QKeyEvent *event)
{
    auto *button = qobject_cast<QPushButton *>(focusWidget());
    auto *text = button ? qobject_cast<QPlainTextEdit *>(TabStopBefore(*button)) : nullptr;
    if (!text || text->isReadOnly() || TypedSign(*event).isNull())
        return Guarded<QWidget>::keyPressEvent(event);
    text->setFocus();
    text->insertPlainText(u" "_s);
    QCoreApplication::sendEvent(text, event);
}
