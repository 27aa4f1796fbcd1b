#pragma once

#include "FormRecord.h"
#include "window/RecordEdit.h"

class QAbstractButton;
class QLineEdit;
class QPlainTextEdit;

// Shows a stored text whole. The box's validator is there for what is typed, and might change it.
void ShowAsStored(QLineEdit &box, const QString &text);

// The boxes of a window that show one record. Only what the nurse has changed is read back from them, so a text that a
// box cannot hold as it is stored, such as a line end, is not changed by a save.
class RecordBoxes
{
public:
    void Bind(QLineEdit *box, const Place &place);    // a box of a list takes nothing that would split the list
    void Bind(QPlainTextEdit *box, const Place &place);
    void Bind(QAbstractButton *option, const Place &place);    // "Y" or "N"

    void Show(const FormRecord &record);
    FormRecord Entered() const;

    // What was entered since Show, for a save of the admission's record. The options of one question are one field.
    RecordEdit<FormRecord> Edit(const QString &admission, const std::function<FormRecord()> &read) const;
    bool HasUnsaved() const;

private:
    struct Binding {
        QWidget *box;
        Place place;
        std::function<void(const QString &)> show;
        std::function<QString()> read;
        QString shown = {};
    };

    QList<Binding> m_bindings;
    FormRecord m_record;
};
