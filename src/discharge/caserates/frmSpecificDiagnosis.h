#pragma once

#include "window/Window.h"

namespace Ui {
class frmSpecificDiagnosis;
}

// The final wording of a diagnosis: one of the insurer's, which the nurse may then edit
class frmSpecificDiagnosis : public Window
{
    Q_OBJECT

public:
    frmSpecificDiagnosis(Station &station, const Patient &patient, const QString &code, const QStringList &wordings,
                         const QString &present, QWidget *parent);
    ~frmSpecificDiagnosis() override;

    QString Description() const;

private:
    void SetDescription(const QString &text);
    void Confirm();

    const std::unique_ptr<Ui::frmSpecificDiagnosis> m_ui;
};

// Lets the nurse choose or write the description. Nothing where she cancels.
std::optional<QString> DescribeDiagnosis(Station &station, QWidget *parent, const Patient &patient, const QString &code,
                                         const QStringList &wordings, const QString &present);
