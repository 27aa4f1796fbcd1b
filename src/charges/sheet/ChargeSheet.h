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

// The texts that differ from sheet to sheet
struct SheetTexts {
    QString departmentHint, codeHint, quantityHint, priceHint;
    QString amountHint = {};
    QString unknownDepartment;
    QString ignoreQuestion;
    QString closeQuestion;
    QString blank;             // told by a save when no item was entered
    QString blankRows = {};    // in its place, where a window has other words for a sheet of several rows
    QString listTitle, emptyList, listNote;
};

// All in which one charge sheet differs from another while the nurse types
struct SheetRules {
    using Test = std::function<bool(const ChargeLine &)>;

    SheetTexts texts;
    std::function<Result()> departments;    // RevenueID and ItemName
    int maxLines = 0;                       // 0 is any number
    Test isComplete;                        // a save leaves out the lines that are not
    Test isPriceOpen;                       // whether the nurse may type the unit price
    QList<ItemCatalogue> catalogues;        // the first that serves the department is searched
    SheetSteps quantity;
    SheetSteps price;
    SheetSteps amount = {};    // without any, the amount is never typed
    std::function<std::optional<Refusal>(const ChargeLine &)> checkDeletion = {};
    // Adds columns, or locks and colours those of SheetColumn
    std::function<void(QList<EntryColumn<ChargeLine>> &)> adaptColumns = {};
    bool readsListAfterDialogs = true;    // whenever a dialog over the sheet has closed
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
    void OfferCdf();                           // a button that shows the patient's CDF, at the site that has such funds
    QPushButton *AddEntryButton(const QString &name, const QString &caption, std::function<void()> action);
    QPushButton *AddListButton(const QString &name, const QString &caption, std::function<void()> action);

    virtual void Save() = 0;
    virtual void ReadList() = 0;
    virtual void Reprint(int row) = 0;
    virtual void Revoke(int row) = 0;

    // Runs Enter's checks for what was typed without Enter; false when the nurse has to correct it first
    bool TakeOverTyped();

    // Every Save calls these two, in this order, and stops where one is false: the nurse has then been told why. The
    // first takes over what she has typed; the second names the rows that would be left out, and asks whether to go on.
    bool ValidateLines();
    bool ConfirmCompleteLines();
    QList<ChargeLine> CompleteLines() const { return m_lines.Complete(); }
    void SetLines(const QList<ChargeLine> &lines);

    // After a save: empties the sheet and reads the list
    void StartAnew(const QString &outcome);

    // Reads the list anew, as it does by itself after each dialog. Its buttons stay disabled until the nurse picks a
    // row.
    void LoadList();
    // The same after a save or a revocation. Where the list cannot be read, the nurse is told so together with the
    // outcome, and what follows, such as the printing of her slip, goes on.
    void LoadListAfter(const QString &outcome);
    ListGrid &List() const;
    Legend &ListLegend() const;
    void EnableListButtons(bool reprint, bool revoke);

    bool event(QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

    const Patient m_patient;

    // The patient with the room in which he lies by now, since some prices go by the room. An out-patient has none.
    Patient PatientInPresentRoom() const;

private:
    QList<EntryColumn<ChargeLine>> Columns();
    EntryColumn<ChargeLine>::Check ToCheck(const SheetSteps &steps);
    EntryResult RunInCell(const SheetSteps &steps, ChargeLine &line, const QString &typed);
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
    bool m_hasShownDialog = false;    // since the list was read
    QString m_outcome;                // of a save whose further dialogs, such as its slip, may still be open
};
