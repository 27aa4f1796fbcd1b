#pragma once

#include "CaseRates.h"
#include "window/Window.h"

namespace Ui {
class frmSpecificProcedure;
}

// The final wording of a procedure, under the catalogue's
class frmSpecificProcedure : public Window
{
    Q_OBJECT

public:
    frmSpecificProcedure(Station &station, const Patient &patient, const ProcedureCode &procedure,
                         const QString &present, QWidget *parent);
    ~frmSpecificProcedure() override;

    QString Description() const;

private:
    void Confirm();

    const std::unique_ptr<Ui::frmSpecificProcedure> m_ui;
};

// Lets the nurse write the description. Nothing where she cancels.
std::optional<QString> DescribeProcedure(Station &station, QWidget *parent, const Patient &patient,
                                         const ProcedureCode &procedure, const QString &present);
