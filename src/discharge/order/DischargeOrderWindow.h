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
    // `userId` decides whether the order may still be changed: a doctor may do so for some time after it was sent.
    // A form must call Load at the end of its constructor.
    DischargeOrderWindow(Station &station, const Patient &patient, SheetOpener form, const QString &userId,
                         QWidget *parent);

    bool HasEntries() const override;

    void Load();
    // For fees that are proposed anew, since the patient has other doctors: they count as what the nurse was shown, and
    // not as her entry. Returns the former proposal.
    Fees ReplaceProposedFees(const Fees &fees);

    // Each form's own boxes
    virtual void ShowOwn(const OrderEntries &order) = 0;
    virtual void AddOwn(OrderEntries &entries) const = 0;    // what they hold
    virtual void LockOwn(bool on) = 0;
    virtual bool TakeOverOwn() { return true; }    // what was typed without Enter; false where a cell refuses it

    // What the nurse is asked before she sends the order of a patient without a problem for a separate claim. Nothing
    // where the answer about Covid makes that needless.
    virtual std::optional<QString> ProblemQuestion(std::optional<bool> isCovidOnly) const = 0;

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    Patient m_patient;
    CodingGrid *m_grid = nullptr;    // null where the hospital writes its diagnoses as text

private:
    void SetUpDiagnosis();
    void SetUpButtons();
    void StartClock();
    CodingUse UseOfCoding() const;
    void Show(const OrderEntries &entries);
    void ShowUnderEntries(const OrderEntries &stored);
    void ShowState(const StoredOrder &order);
    void ShowPresentState();
    OrderEntries Entered() const;

    bool TakeOverTyped();
    void Post(OrderStep step, const OrderEntries &entered, const QString &userId, const std::function<void()> &then);
    Receipt Write(OrderEntries entries, const OrderEntries &present, OrderStep step, const QString &userId);
    void Save();
    void Send();
    void SettleProblems(const QString &question);
    void FocusDiagnosis();
    bool CheckStillSent();
    void Revoke();

    const SheetOpener m_form;    // which of the two forms this is
    const QString m_userId;
    OrderEntries m_loaded;
    OrderEntries m_shown;    // what the boxes held before the nurse typed
    StoredOrder m_order;     // whose state the window shows
    Posting m_posting{m_station, this};
};
