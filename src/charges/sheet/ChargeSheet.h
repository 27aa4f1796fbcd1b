#pragma once

#include "SheetSteps.h"
#include "dialogs/EntryLines.h"
#include "platform/grid/ListGrid.h"
#include "platform/messages/Refusal.h"
#include "window/Window.h"

class Legend;

namespace SheetColumn {
enum { Number, Department, Code, Description, Quantity, Price, Amount };
}

// In which the sheets have their own words
struct SheetTexts {
    QString departmentHint, codeHint, quantityHint, priceHint;
    QString amountHint = {};
    QString unknownDepartment;
    QString ignoreQuestion;
    QString closeQuestion;
    QString blank;
    QString blankRows = {};    // in its place, where a window has other words for a sheet of several rows
    QString listTitle, emptyList, listNote;
};

// All in which one charge sheet differs from another while the nurse types
struct SheetRules {
    using Test = std::function<bool(const ChargeLine &)>;

    SheetTexts texts;
    std::function<Result()> departments;    // RevenueID and ItemName
    int maxLines = 0;                       // 0 is any number
    Test isComplete;
    Test isPriceOpen;
    QList<ItemCatalogue> catalogues;    // the first that serves the department is searched
    SheetSteps quantity;
    SheetSteps price;
    SheetSteps amount = {};    // without any, the amount is never typed
    std::function<std::optional<Refusal>(const ChargeLine &)> checkDeletion = {};
    // Adds columns, or locks and colours those of SheetColumn
    std::function<void(QList<EntryColumn<ChargeLine>> &)> adaptColumns = {};
    bool readsListAfterDialogs = true;
};

// The base of the windows in which department, item and quantity are typed line by line, over a list of what was saved
// before. A window of this kind hands in its rules and says what Save, Reprint and Revoke do.
class ChargeSheet : public Window
{
    Q_OBJECT

public:
    ~ChargeSheet() override;

    const QList<ChargeLine> &Lines() const { return m_lines.All(); }

protected:
    ChargeSheet(Station &station, const Patient &patient, const QString &caption, QWidget *parent);

    bool HasEntries() const override;

    void SetRules(const SheetRules &rules);    // once, in the constructor
    void OfferCdf();                           // at the site that has such funds
    QPushButton *AddEntryButton(const QString &name, const QString &caption, std::function<void()> action);
    QPushButton *AddListButton(const QString &name, const QString &caption, std::function<void()> action);

    virtual void Save() = 0;
    virtual void ReadList() = 0;
    virtual void Reprint(int row) = 0;
    virtual void Revoke(int row) = 0;

    // What was typed without Enter passes its checks; false when the nurse has to see to it first
    bool TakeOverTyped();

    // The two questions of every Save, each of which tells the nurse what stands in the way. The first takes over what
    // she has typed; the second names the rows that would be left out.
    bool ValidateLines();
    bool ConfirmCompleteLines();
    QList<ChargeLine> CompleteLines() const { return m_lines.Complete(); }
    void SetLines(const QList<ChargeLine> &lines);

    // After a save: empties the sheet and reads the list
    void StartAnew(const QString &saved);

    // Reads the list anew, as it does by itself after each dialog. Its buttons then wait for the nurse's next click.
    void LoadList();
    // The same after a save. A failure is told behind the outcome and ends nothing: she may still need her slip.
    void LoadListAfter(const QString &outcome);
    ListGrid &List() const;
    Legend &ListLegend() const;
    void EnableListButtons(bool reprint, bool revoke);

    bool event(QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

    const Patient m_patient;

    // Where he lies by now, for the prices that go by his room. A visit has no bed.
    Patient PatientInBed() const;

private:
    QList<EntryColumn<ChargeLine>> Columns();
    EntryColumn<ChargeLine>::Check Running(const SheetSteps &steps);
    EntryResult Enter(ChargeLine &line, const QString &typed, const SheetStep &step);
    EntryResult AcceptDepartmentCode(ChargeLine &line, const QString &typed);
    Outcome AcceptItemCode(CellEntry &entry);
    bool IsChargingCode(const QString &code) const;
    bool AcceptProposedQuantity(int row);
    void DeleteEntryRow();
    void IgnoreAll();
    void Close() override;
    bool AskToDropEntries() override;
    void DisableListButtons();
    void LoadListAfterDialog();
    QPushButton *AddButton(QBoxLayout &row, const QString &name, const QString &caption, std::function<void()> action);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    EntryLines<ChargeLine> m_lines;
    SheetRules m_rules;
    QList<QPushButton *> m_listButtons;
    bool m_hasShownDialog = false;
    QString m_outcome;    // of a save whose further dialogs, such as its slip, may still be open
};
