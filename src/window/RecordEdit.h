#pragma once

#include "AfterSave.h"
#include "Posting.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

// How a save leaves alone what the nurse did not touch. The record is read again in the save's own transaction, under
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
// is asked. PostRecord does the same in a window's Posting.

// Of any record: a struct, a list whose rows have a key, a form
template <typename Record>
struct RecordField {
    QString label;                                  // as the nurse knows it
    std::function<QString(const Record &)> text;    // two records that read the same are the same
    std::function<void(Record &record, const Record &from)> take;
    std::function<QString(const Record &)> shown = text;    // where the text is a code
    // Something that she orders or stops: it is hers also where she leaves it as she was shown it
    bool isDecision = false;
};

// For a text of several: what moves from one to the next is a change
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

// The record with what has changed between two moments. For boxes that show a value otherwise than it is stored: what
// stood in them untouched does not count as entered.
template <typename Record>
Record TakeChanges(Record record, const QList<RecordField<Record>> &fields, const Record &before, const Record &after)
{
    for (const RecordField<Record> &field : fields) {
        if (field.text(before) != field.text(after))
            field.take(record, after);
    }
    return record;
}

// Ends a transaction in which somebody else's change would be lost
struct Contested : std::exception {
    Contested() = default;
    Contested(const QString &question, const std::function<void()> &agree) : question(question), agree(agree) { }

    QString question;
    std::function<void()> agree;    // from now on her own entry replaces what she was shown
};

struct ContestedField {
    QString label, stored;
};
QString StoredNow(const QList<ContestedField> &fields);    // begins such a question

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
QString StoreAgainQuestion();    // of a record that was deleted

void LockRecord(Station &station, const QString &admission, const QString &subject);

// For the read of a record that somebody else may have deleted, and that is not to be stored again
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
    QString subject = {};      // in its place, what else is locked, such as "TALLY 12/26/2026"
    QList<RecordField<Record>> fields;
    Record loaded;     // as she was shown it
    Record entered;    // as she has it now
    std::function<Record()> read;

    // In the save's transaction. The write is given the record with her changes and, if it wants it, as it is before.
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

// "then" is all that follows, and is given the record as it is stored. When it fails, she is told that it was saved.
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

// In a window's Posting: the write returns its Receipt
template <typename Record, typename Write, typename Then>
void PostRecord(Station &station, QWidget *window, Posting &posting, RecordEdit<Record> edit, const Write &write,
                const Then &then)
{
    SaveWhileAgreed(window, [&] { posting.Post([&] { return edit.Save(station, write); }, then); });
}
