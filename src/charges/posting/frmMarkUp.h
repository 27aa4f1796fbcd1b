#pragma once

#include "MarkUps.h"
#include "window/Window.h"

namespace Ui {
class frmMarkUp;
}

// Whether a nursing service is charged with a mark-up, and with which
class frmMarkUp : public Window
{
    Q_OBJECT

public:
    frmMarkUp(Station &station, const Patient &patient, QWidget *parent);
    ~frmMarkUp() override;

    const MarkUp &Chosen() const { return m_chosen; }    // without a choice it changes no price

private:
    void keyPressEvent(QKeyEvent *event) override;
    bool focusNextPrevChild(bool next) override;
    void GoOnInSheet(QKeyEvent *event);
    void OfferMarkUps(bool on);
    void OfferHolidayRates(bool on);
    void Choose();

    const std::unique_ptr<Ui::frmMarkUp> m_ui;
    MarkUp m_chosen;
};
