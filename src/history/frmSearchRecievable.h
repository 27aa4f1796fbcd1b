#pragma once

#include "PastAdmissions.h"
#include "window/Window.h"

class QLineEdit;

// Finds a patient who was billed or has gone home, and opens his charges or his past admission
class frmSearchRecievable : public Window
{
    Q_OBJECT

public:
    frmSearchRecievable(Station &station, SearchMode mode, QWidget *parent);
    ~frmSearchRecievable() override;

protected:
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    QList<QLineEdit *> SearchBoxes() const;
    void SearchReceivablePatients();
    void ColorReceivableRows();
    void OpenDischargedHistory(const Row &picked);
    void OpenReceivableCharges(const Row &picked);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const SearchMode m_mode;
};
