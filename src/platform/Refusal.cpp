#include "Refusal.h"

#include <QAbstractSpinBox>
#include <QLineEdit>

bool IsRefused(QWidget *parent, const std::optional<Refusal> &refusal)
{
    if (refusal)
        Tell(parent, refusal->text, refusal->icon, refusal->title);
    return refusal.has_value();
}

void ReturnTo(QWidget *box)
{
    box->setFocus();
    if (auto *line = qobject_cast<QLineEdit *>(box))
        line->selectAll();
    else if (auto *spinBox = qobject_cast<QAbstractSpinBox *>(box))
        spinBox->selectAll();
}
