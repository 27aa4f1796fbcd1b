#pragma once

#include "Issued.h"
#include "window/Window.h"

namespace Ui {
class frmListPosted;
}

// What was issued to an admission and what came back, with the totals. It reprints a credit memo.
class frmListPosted : public Window
{
    Q_OBJECT

public:
    frmListPosted(Station &station, const ReturnScope &scope, QWidget *parent);
    ~frmListPosted() override;

protected:
    // If it fails, nothing can be printed
    void Load(const Patient &patient);
    const ReturnScope &Scope() const { return m_scope; }
    const Result &Shown() const { return m_shown; }

    bool eventFilter(QObject *watched, QEvent *event) override;

    const std::unique_ptr<Ui::frmListPosted> m_ui;

private:
    void ShowTotals();
    void AllowPrinting(bool isAllowed);
    QString SelectedCreditMemo() const;    // empty unless the row is a return

    ReturnScope m_scope;
    Result m_shown;
};
