#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "window/RecordEdit.h"

#include <optional>

struct Station;

// What a nurse writes down of one shift
struct NursesNote {
    QDateTime written;
    QString shift;
    QString text;

    bool operator==(const NursesNote &) const = default;
};

// An admission's notes without their text. The hospital fixes only the order of the columns.
namespace NotesColumn {
enum { Written, Shift, Nurse, UserID, TransNum };
}
Result GetNursesNotes(Station &station, const QString &admission);

// With their text, for the paper: all of an admission, or one
Result GetNotesToPrint(Station &station, const QString &admission);
Result GetNoteToPrint(Station &station, const QString &admission, const QString &transNum);

QList<RecordField<NursesNote>> NoteFields();
std::optional<NursesNote> FindNursesNote(Station &station, const QString &transNum);
bool IsNoteAuthor(Station &station, const QString &transNum, const QString &userId);

// These three in the caller's transaction
Receipt AddNursesNote(Station &station, const QString &admission, const NursesNote &note, const QString &userId);
void ChangeNursesNote(Station &station, const QString &transNum, const NursesNote &note);
void DeleteNursesNote(Station &station, const QString &admission, const QString &transNum, const NursesNote &note,
                      const QString &userId);
