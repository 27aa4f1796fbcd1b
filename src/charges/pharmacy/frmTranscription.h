#pragma once

#include "EntryWindow.h"

namespace Ui {
class frmTranscription;
}

// The nurse's copy of a doctor's medication orders, as notes for the pharmacy
class frmTranscription : public EntryWindow
{
    Q_OBJECT

public:
    frmTranscription(Station &station, const Patient &patient, QWidget *parent);
    ~frmTranscription() override;

private:
    void Save() override;

    const std::unique_ptr<Ui::frmTranscription> m_ui;
};
