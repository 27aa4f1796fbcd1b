#pragma once

#include "RecordEdit.h"

// A deletion that never removes what the nurse has not seen. The record is read again under the lock of its admission.
// Where somebody else has changed it since it was shown to her, she sees what is stored now, and is asked.
template <typename Record>
struct RecordDeletion {
    QString admission = {};    // whose record it is
    QString subject = {};      // for a record of no admission, as in a RecordEdit
    QList<RecordField<Record>> fields;
    Record shown;
    std::function<std::optional<Record>()> find;    // nothing when somebody else has deleted it already
    std::function<void(const Record &stored)> erase;
};

// For "find", where reading a record that is not stored gives an empty one
template <typename Record>
std::optional<Record> IfStored(const Record &record)
{
    return record.IsStored() ? std::optional(record) : std::nullopt;
}

// Deletes the record, or does nothing where somebody else has deleted it already. "then" runs after both, but not where
// she has answered No. When "then" fails, she is also told that the record was deleted.
template <typename Record>
void DeleteRecord(Station &station, QWidget *window, RecordDeletion<Record> deletion, const std::function<void()> &then)
{
    const bool isDeleted = SaveWhileAgreed(window, [&] {
        Transaction change(station.database);
        LockRecord(station, deletion.admission, deletion.subject);
        const std::optional<Record> stored = deletion.find();
        if (!stored)
            return;
        if (const auto changed = ChangedFields(deletion.fields, *stored, deletion.shown); !changed.isEmpty())
            throw Contested(StoredNow(changed) + u"Delete it all the same?"_s,
                            [&deletion, stored] { deletion.shown = *stored; });
        deletion.erase(*stored);
        change.Commit();
    });
    if (isDeleted)
        AfterRemoval(station, window, then, u"The record was deleted."_s);
}
