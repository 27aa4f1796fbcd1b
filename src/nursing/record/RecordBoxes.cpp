#include "RecordBoxes.h"

#include "platform/boxes/TextLength.h"
#include "platform/text/Formats.h"

#include <QAbstractButton>
#include <QAccessible>
#include <QButtonGroup>
#include <QRegularExpression>

namespace {

// The hospital's other programs split a list at "~" as well as at ":;"
class ListElementValidator : public QValidator
{
public:
    explicit ListElementValidator(QLineEdit *box) : QValidator(box), m_ofTheBox(box->validator()) { }

    State validate(QString &text, int &cursor) const override
    {
        cursor = int(WithoutSeparators(text.left(cursor)).size());
        text = WithoutSeparators(text);
        return m_ofTheBox ? m_ofTheBox->validate(text, cursor) : Acceptable;
    }

private:
    static QString WithoutSeparators(QString text)
    {
        static const QRegularExpression separator(u":;+"_s);
        return text.remove(u'~').replace(separator, u":"_s);
    }

    const QValidator *const m_ofTheBox;
};

// As a screen reader says it: by the label beside the box, unless it was given a name
QString NameOf(QWidget *box)
{
    return QAccessible::queryAccessibleInterface(box)->text(QAccessible::Name);
}

}

void ShowAsStored(QLineEdit &box, const QString &text)
{
    WatchLength(box);
    const QValidator *validator = box.validator();
    box.setValidator(nullptr);
    box.setText(text);
    if (box.window()->focusWidget() != &box)
        box.setCursorPosition(0);    // a long text shows its beginning; after a save she types on at the end
    box.setValidator(validator);
}

void RecordBoxes::Bind(QLineEdit *box, const Place &place)
{
    if (place.element)
        box->setValidator(new ListElementValidator(box));
    m_bindings.append(
        {box, place, [box](const QString &text) { ShowAsStored(*box, text); }, [box] { return box->text(); }});
}

void RecordBoxes::Bind(QPlainTextEdit *box, const Place &place)
{
    m_bindings.append({box, place, [box](const QString &text) { box->setPlainText(text); },
                       [box] { return WithCrLf(box->toPlainText()); }});
}

void RecordBoxes::Bind(QAbstractButton *option, const Place &place)
{
    m_bindings.append({option, place, [option](const QString &letter) { option->setChecked(letter == u"Y"); },
                       [option] { return option->isChecked() ? u"Y"_s : u"N"_s; }});
}

void RecordBoxes::Show(const FormRecord &record)
{
    m_record = record;
    for (const Binding &binding : std::as_const(m_bindings))
        binding.show(record.Text(binding.place));
    for (Binding &binding : m_bindings)    // only now, since one option clears another
        binding.shown = binding.read();
}

bool RecordBoxes::HasUnsaved() const
{
    return std::ranges::any_of(m_bindings, [](const Binding &binding) { return binding.read() != binding.shown; });
}

FormRecord RecordBoxes::Entered() const
{
    FormRecord record = m_record;
    for (const Binding &binding : m_bindings) {
        if (const QString text = binding.read(); text != binding.shown)
            record.Set(binding.place, text);
    }
    return record;
}

RecordEdit<FormRecord> RecordBoxes::Edit(const QString &admission, const std::function<FormRecord()> &read) const
{
    RecordEdit<FormRecord> edit{
        .admission = admission, .fields = {}, .loaded = m_record, .entered = Entered(), .read = read};
    QHash<const QButtonGroup *, QList<Binding>> questions;
    for (const Binding &binding : m_bindings) {
        const auto *option = qobject_cast<QAbstractButton *>(binding.box);
        if (option && option->group())
            questions[option->group()].append(binding);
        else
            edit.fields.append(FieldAt({binding.place}, NameOf(binding.box)));
    }
    for (const QList<Binding> &options : std::as_const(questions)) {
        QList<Place> places;
        for (const Binding &option : options)
            places.append(option.place);
        RecordField<FormRecord> field = FieldAt(places, u"Answer"_s);
        field.shown = [options](const FormRecord &record) {
            QStringList chosen;
            for (const Binding &option : options) {
                if (record.Text(option.place) == u"Y")
                    chosen.append(NameOf(option.box));
            }
            return chosen.join(u", "_s);
        };
        edit.fields.append(field);
    }
    return edit;
}
