#pragma once

#include "DischargeSheet.h"

#include <QDateTime>
#include <QGroupBox>

#include <memory>

namespace Ui {
class SheetPatientFrame;
}

// Whose sheet it is, as the window shows him
struct SheetPatient {
    QString admission, name;
    QDateTime admitted, discharged;
    bool datesCarryTime = false;
    SheetHead head;
};

class SheetPatientFrame : public QGroupBox
{
    Q_OBJECT

public:
    explicit SheetPatientFrame(QWidget *parent = nullptr);
    ~SheetPatientFrame() override;

    void Show(const SheetPatient &patient);

private:
    const std::unique_ptr<Ui::SheetPatientFrame> m_ui;
};
