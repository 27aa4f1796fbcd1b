#pragma once

#include "AfterSave.h"
#include "Posting.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

// A save that changes only what the nurse has changed. The record is read again in the save's own transaction, under
// the lock of its admission, and only her changes are laid over it:
//
//     const RecordEdit<Hama> edit{.admission = m_patient.admission,
//                                 .fields = HamaFields(),
//                                 .loaded = m_loaded,
//                                 .entered = Entered(),
//                                 .read = [this] { return ReadHama(m_station, m_patient.admission); }};
//     SaveRecord(
//         m_station, this, edit, [&](const Hama &hama) { SaveHama(m_station, m_patient.admission, hama, user->id); },
//         [this](const Hama &stored) { Print(stored); });
//
// Where somebody else has changed the same field to something else, nothing is written: she sees what is stored now and
// is asked whether to replace it. PostRecord does the same in a window's Posting.

// One part of a record that is compared and saved by itself. The record may be a struct, a list whose rows have a key,
// or a form.
template <typename Record>
struct RecordField {
    QString label;                                                   // as the nurse knows it
    std::function<QString(const Record &)> text;                     // the field has changed when its text has
    std::function<void(Record &record, const Record &from)> take;    // copies the field
    std::function<QString(const Record &)> shown = text;             // for the nurse, where the text is a code
    // For what she orders or stops. Saving it as it was shown to her is a decision too: where somebody else has changed
    // it since, she is asked. Any other field that she did not touch stays as somebody else has left it.
    bool isDecision = false;
};

// The text of a field that holds several texts. A word that moves from the end of one to the start of the next is a
// change, which simply joined texts would hide.
inline QString JoinedText(const QStringList &texts)
{
    return texts.join(QChar(0x1F));    // which nobody can type
}

inline QString FieldText(const QString &text)
{
    return WithCrLf(text);
}

template <typename Value>
QString FieldText(const Value &value)
{
    if constexpr (std::is_same_v<Value, bool>)
        return value ? u"Yes"_s : u"No"_s;
    else
        return ShownWithTime(QVariant::fromValue(value));
}

// A member of a struct
template <typename Record, typename Value>
RecordField<Record> Field(const QString &label, Value Record::*member)
{
    return {label, [member](const Record &record) { return FieldText(record.*member); },
            [member](Record &record, const Record &from) { record.*member = from.*member; }};
}

// A row of a list or a map, by its key
template <typename Record, typename Key>
RecordField<Record> RowField(const QString &label, const Key &key)
{
    return {label, [key](const Record &rows) { return FieldText(rows.value(key)); },
            [key](Record &rows, const Record &from) { rows[key] = from.value(key); }};
}

// A record that is one field
template <typename Record>
RecordField<Record> WholeField(const QString &label)
{
    return {label, [](const Record &record) { return FieldText(record); },
            [](Record &record, const Record &from) { record = from; }};
}

// The record with the fields of "after" that differ from "before". For boxes that do not show a value exactly as it
// is stored: "before" is what they showed at first, "after" what they hold now. So only what the nurse has changed
// counts as entered.
template <typename Record>
Record TakeChanges(Record record, const QList<RecordField<Record>> &fields, const Record &before, const Record &after)
{
    for (const RecordField<Record> &field : fields) {
        if (field.text(before) != field.text(after))
            field.take(record, after);
    }
    return record;
}

// Thrown in a transaction in which somebody else's change would be lost. SaveWhileAgreed asks the nurse.
struct Contested : std::exception {
    Contested() = default;
    Contested(const QString &question, const std::function<void()> &agree) : question(question), agree(agree) { }

    QString question;
    std::function<void()> agree;    // after a Yes: what the question showed may be replaced
};

struct ContestedField {
    QString label, stored;
};
QString StoredNow(const QList<ContestedField> &fields);    // the beginning of such a question

// What somebody else has changed since the nurse was shown the record
template <typename Record>
QList<ContestedField> ChangedFields(const QList<RecordField<Record>> &fields, const Record &stored, const Record &shown)
{
    QList<ContestedField> changed;
    for (const RecordField<Record> &field : fields) {
        if (field.text(stored) != field.text(shown))
            changed.append({field.label, field.shown(stored)});
    }
    return changed;
}

QString ReplaceQuestion(const QList<ContestedField> &fields);
QString StoreAgainQuestion();    // where somebody else has deleted the record

// Locks the admission or, for a record of none, the subject
void LockRecord(Station &station, const QString &admission, const QString &subject);

// For the "read" of a RecordEdit whose record must still exist: refuses the save where somebody else has deleted it
template <typename Record>
Record StillStored(const std::optional<Record> &found, const QString &refusal)
{
    if (!found)
        throw Refused({refusal, Icon::Warning});
    return *found;
}

template <typename Record>
struct RecordEdit {
    QString admission = {};    // whose record it is
    QString subject = {};      // for a record of no admission: what is locked instead, such as "TALLY 12/26/2026"
    QList<RecordField<Record>> fields;
    Record loaded;     // as it was shown to the nurse
    Record entered;    // as it is on her screen now
    std::function<Record()> read;

    // Call it in the save's transaction. "write" is given the record to be stored and, if it takes a second one, the
    // record as it was stored until now.
    template <typename Write>
    auto Save(Station &station, const Write &write)
    {
        LockRecord(station, admission, subject);
        const Record present = read();
        const Record record = LayOver(present);
        if constexpr (std::is_invocable_v<Write, Record, Record>)
            return write(record, present);
        else
            return write(record);
    }

private:
    // The present record with her changes. Throws Contested where one of them would replace somebody else's.
    Record LayOver(const Record &present)
    {
        if constexpr (requires { present.IsStored(); }) {
            if (loaded.IsStored() && !present.IsStored())
                throw Contested{StoreAgainQuestion(), [this, present] { loaded = present; }};
        }
        Record record = present;
        QList<ContestedField> contested;
        QList<RecordField<Record>> replaced;
        for (const RecordField<Record> &field : fields) {
            const QString before = field.text(loaded), hers = field.text(entered), now = field.text(present);
            if (hers == now || (hers == before && !field.isDecision))
                continue;
            field.take(record, entered);
            if (now != before) {
                contested.append({field.label, field.shown(present)});
                replaced.append(field);
            }
        }
        if (!contested.isEmpty())
            throw Contested{ReplaceQuestion(contested), [this, replaced, present] {
                                for (const RecordField<Record> &field : replaced)
                                    field.take(loaded, present);
                            }};
        return record;
    }
};

// Runs a save, and again each time that she agrees to replace what was contested. False when she declined.
bool SaveWhileAgreed(QWidget *window, const std::function<void()> &save);

// "then" is all that follows, and may take the record as it is stored. When "then" fails, the nurse is told that her
// entries were saved.
template <typename Record, typename Write, typename Then>
void SaveRecord(Station &station, QWidget *window, RecordEdit<Record> edit, const Write &write, const Then &then)
{
    std::optional<Record> stored;
    const bool isSaved = SaveWhileAgreed(window, [&] {
        Transaction change(station.database);
        edit.Save(station, write);
        stored = edit.read();
        change.Commit();
    });
    if (isSaved)
        AfterSave(station, window, [&] {
            if constexpr (std::is_invocable_v<Then, Record>)
                then(*stored);
            else
                then();
        });
}

// The same in a window's Posting, where "write" returns a Receipt
template <typename Record, typename Write, typename Then>
void PostRecord(Station &station, QWidget *window, Posting &posting, RecordEdit<Record> edit, const Write &write,
                const Then &then)
{
    SaveWhileAgreed(window, [&] { posting.Post([&] { return edit.Save(station, write); }, then); });
}
