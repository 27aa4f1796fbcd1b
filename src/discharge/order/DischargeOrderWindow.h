#pragma once

#include "Sending.h"
#include "data/Patient.h"
#include "window/Posting.h"
#include "window/Window.h"

class CodingGrid;

// What the plain and the case-rate discharge order share: diagnosis, remarks, and saving, sending and revoking
class DischargeOrderWindow : public Window
{
    Q_OBJECT

public:
    ~DischargeOrderWindow() override;

protected:
    // A doctor as "userId" may still change an order that was sent. A form ends its constructor with Load.
    DischargeOrderWindow(Station &station, const Patient &patient, SheetOpener form, const QString &userId,
                         QWidget *parent);

    bool HasEntries() const override;

    void Load();
    Fees TakeProposedFees(const Fees &fees);    // from now on she has been shown these; gives those before

    // A form's own part of the entries
    virtual void LoadOwn(const OrderEntries &stored) = 0;
    virtual void AddOwn(OrderEntries &entries) const = 0;
    virtual void LockOwn(bool on) = 0;
    virtual bool TakeOverOwn() { return true; }

    // What is asked before the sending of a patient without a problem for a separate claim; nothing where the answer
    // about Covid settles it
    virtual std::optional<QString> ProblemQuestion(std::optional<bool> isCovidOnly) const = 0;

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    Patient m_patient;
    CodingGrid *m_grid = nullptr;    // where the hospital codes its diagnoses

private:
    void SetUpDiagnosis();
    void SetUpButtons();
    void StartClock();
    CodingUse Use() const;
    void Show(const OrderEntries &entries);
    void ShowBesideEntries(const OrderEntries &stored);
    void ShowState(const StoredOrder &order);
    void ShowNewState();
    OrderEntries Entered() const;

    bool TakeOverTyped();
    void Post(OrderStep step, const OrderEntries &entered, const QString &userId, const std::function<void()> &then);
    Receipt Write(OrderEntries entries, const OrderEntries &present, OrderStep step, const QString &userId);
    void Save();
    void Send();
    void SettleProblems(const QString &question);
    void EnterDiagnosis();
    bool CheckStillSent();
    void Revoke();

    const SheetOpener m_form;
    const QString m_userId;
    OrderEntries m_loaded;
    OrderEntries m_shown;    // as the boxes held them before she typed
    StoredOrder m_order;     // whose state the window shows
    Posting m_posting{m_station, this};
};
