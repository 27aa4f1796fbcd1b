#pragma once

#include "components/CodeSearch.h"
#include "window/Window.h"

namespace Ui {
class frmSpecimenEntry;
}

// Which of an examination's specimens is taken. It is left only through Enter, so there is always an answer.
class frmSpecimenEntry : public Window
{
    Q_OBJECT

public:
    frmSpecimenEntry(Station &station, const Patient &patient, const QString &exam, const QList<NamedCode> &specimens,
                     QWidget *parent);
    ~frmSpecimenEntry() override;

    QString PickedSpecimenCode() const { return m_picked.code; }

    void reject() override { }

private:
    void Choose(int row);
    void ShowList();
    void Enter();

    const std::unique_ptr<Ui::frmSpecimenEntry> m_ui;
    NamedCode m_picked;
};

// The specimen's code; the nurse is asked only where there is a choice, and it is empty for an examination without any
QString PickSpecimen(Station &station, QWidget *parent, const Patient &patient, const NamedCode &exam);
