#pragma once

#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmPrecautions;
}

// What has to be done to protect this patient and the others, in words
class frmPrecautions : public Window
{
    Q_OBJECT

public:
    frmPrecautions(Station &station, const Patient &patient, QWidget *parent);
    ~frmPrecautions() override;

protected:
    QWidget *FindBoxFor(QChar sign) override;

private:
    void Edit();
    void Save();

    const std::unique_ptr<Ui::frmPrecautions> m_ui;
    const Patient m_patient;
    QString m_loaded;
};
