#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// What has become of a patient's transcription notes; one that the pharmacy has not processed can be revoked
class frmTranscriptionStatus : public ListWindow
{
    Q_OBJECT

public:
    frmTranscriptionStatus(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Revoke(const Row &note);

    const Patient m_patient;
};
