#pragma once

#include "OrderList.h"
#include "window/Window.h"

class QPlainTextEdit;
struct Patient;

// The codes of a patient's status, by which the laboratory judges his specimens
struct LabStatus {
    QString transplant, dialysis;

    bool operator==(const LabStatus &) const = default;
};

// Asks what a department must know about one examination: whether it is urgent, the specimen, the reason, remarks.
class frmRemarks : public Window
{
    Q_OBJECT

public:
    struct Subject {
        CatalogueExam exam;
        std::optional<Approval> approval = {};    // with one the request can only be urgent
        bool asksReader = false;
        OrderLine corrected = {};    // the line that the new one replaces: STAT and AM pick-up are proposed as there
    };

    frmRemarks(Station &station, const Patient &patient, const Subject &subject, QWidget *parent);
    ~frmRemarks() override;

    const std::optional<OrderLine> &Entered() const { return m_entered; }

protected:
    void keyPressEvent(QKeyEvent *event) override;
    bool eventFilter(QObject *control, QEvent *event) override;

private:
    void LoadLaboratory();
    void ConnectOptions();
    void ProposeRemarks(QString words);
    void ApplyStatRule();
    void ToggleAmPickUp(bool on);

    bool NeedsReason() const;
    bool ConfirmRemarks(QPlainTextEdit *box);
    bool ValidateEntries();
    void Enter();
    LabStatus ReadStatus() const;
    void SaveStatus();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const QString m_admission;
    const Subject m_subject;
    const bool m_isLaboratory;
    LabStatus m_status;            // as it was when the dialog opened
    int m_shownTransplant = -1;    // what the two boxes showed at first; -1 for a status outside their lists
    int m_shownDialysis = -1;
    QString m_proposed;    // the words that an option has put before the remarks
    std::optional<OrderLine> m_entered;
};

// Nothing when the nurse gives up the examination. The line has no price yet.
std::optional<OrderLine> AskRemarks(Station &station, QWidget *parent, const Patient &patient,
                                    const frmRemarks::Subject &subject);
