#pragma once

#include "EntryProfile.h"
#include "RequestLine.h"
#include "data/Patient.h"
#include "dialogs/EntryLines.h"

struct Drug;
struct RepeatCheck;

// The rows of a request, and what Enter does in each of their cells
class ItemEntry
{
public:
    enum Column { Code, Description, Frequency, Quantity, Amount, Remarks, Stat };

    // Under a supervisor's approval every line is STAT
    ItemEntry(Station &station, const Patient &patient, const EntryProfile &profile, bool isAllStat, EntryGrid *grid);

    const EntryProfile &Profile() const { return m_profile; }
    bool HasItems() const { return std::ranges::any_of(m_lines.All(), &RequestLine::HasItem); }

    // Every row that has an item. Empty when there is none or one is unfinished; the nurse has then been told.
    QList<RequestLine> LinesToSend();

    void TakeKeys() { m_grid->setFocus(); }    // in the cell where she types on
    void DeleteEntryRow();                     // after a question
    void RemoveEntryRow();                     // without one
    void Clear();                              // the next request can be typed at once

private:
    QList<EntryColumn<RequestLine>> Columns();
    bool RowIsComplete(const RequestLine &line) const;
    QWidget *Parent() const { return m_grid->window(); }

    EntryResult EnterCode(RequestLine &line, const QString &typed);
    EntryResult FindItem(RequestLine &line, const QString &typed);
    bool IsCode(const QString &typed) const;
    EntryResult TakeGeneric(RequestLine &line, const QString &code, const QString &description);
    EntryResult TakeBrand(RequestLine &line, const QString &code, Route route);
    void FitEntries(RequestLine &line, const QString &code, const QString &defaultDosage) const;
    bool IsItemRequested(const QString &code) const;    // in another row
    RepeatCheck CheckRepeatOf(const QString &code);
    std::optional<EntryResult> RefuseItem(const QString &code);
    bool RefuseIfUnadministeredMeds(const QString &code);
    void ShowPDFirstPackageNotice(const QString &code);
    Money PriceOf(const Drug &drug, Route route);
    void ShowInRow(const RequestLine &line);
    void WarnHighAlertRefrigerated(const RequestLine &line);

    EntryResult EnterDosage(RequestLine &line, const QString &typed);
    EntryResult EnterQuantity(RequestLine &line, const QString &typed);
    std::optional<Refusal> CheckStock(const RequestLine &line) const;
    EntryResult EnterStat(RequestLine &line, const QString &typed);

    Station &m_station;
    const Patient m_patient;
    const EntryProfile m_profile;
    const bool m_isAllStat;
    EntryGrid *const m_grid;
    EntryLines<RequestLine> m_lines;
    std::optional<QString> m_lastPDTransaction;    // of a patient of the first Z-package
};
