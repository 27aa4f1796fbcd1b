#pragma once

#include "ChargeLine.h"
#include "components/CodeSearch.h"
#include "window/Window.h"

class NumberEdit;

// The two pressures of an oxygen tank, whose difference is charged
class frmPSIReading : public Window
{
    Q_OBJECT

public:
    frmPSIReading(Station &station, const Patient &patient, const NamedCode &item, QWidget *parent);
    ~frmPSIReading() override;

    const std::optional<OxygenReading> &Saved() const { return m_saved; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    OxygenReading Typed() const;
    void LockReadings();
    void LoadTankReading();
    void OpenReadings(const QString &initial);
    void AcceptInitialReading();
    void AcceptLastReading();
    void Save();
    [[noreturn]] void Refuse(NumberEdit *box, const QString &text);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const QString m_item;
    QDateTime m_lastUse;    // of the tank that was looked up
    std::optional<OxygenReading> m_saved;
};

// Nothing when the nurse closes it
std::optional<OxygenReading> AskPSIReading(Station &station, QWidget *parent, const Patient &patient,
                                           const NamedCode &item);
