#pragma once

#include "CreditMemo.h"
#include "dialogs/EntryLines.h"
#include "startup/ActingUser.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class ReturnWindow;
}

// What the ward's and the emergency room's returns share: issued items are picked, their quantities typed, and all
// are posted under one credit memo.
class ReturnWindow : public Window
{
    Q_OBJECT

public:
    enum Column { Slip, Code, Description, Issued, Returned, Stock, Amount, Remarks };

    ~ReturnWindow() override;

protected:
    // The items may belong to an emergency visit. Whether they can be posted depends on the admission whose chart is
    // open: its account must not be closed.
    ReturnWindow(Station &station, const ReturnScope &scope, const QString &chartAdmission, QWidget *parent);

    // Whether an item with an open request is refused
    virtual bool TakesOneRequestAtATime() const { return false; }

    void Refresh() override;

    const std::unique_ptr<Ui::ReturnWindow> m_ui;
    const ReturnScope m_scope;
    const bool m_isRequestMode;

private:
    void Close() override;
    bool HasEntries() const override;
    bool AskToDropEntries() override;
    QList<EntryColumn<ReturnLine>> Columns();
    EntryResult PickItem(ReturnLine &line, const QString &typed);
    std::optional<IssuedItem> AskItem(const ReturnLine &line, const QString &typed);
    int FindEntryLine(const IssuedItem &item) const;
    ReturnLine LookUp(const IssuedItem &item);
    void DeleteLine();
    void ShowState();

    void Post();
    bool ConfirmCompleteLines();
    void FinishPosting(const QString &number, const ActingUser &user, const QString &reason);

    const QString m_chartAdmission;
    EntryLines<ReturnLine> m_lines{m_station};
    Posting m_posting{m_station, this};
};
