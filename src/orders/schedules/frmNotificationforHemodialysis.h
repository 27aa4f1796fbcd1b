#pragma once

#include "Hemodialysis.h"
#include "window/Posting.h"
#include "window/Window.h"

// Sends the hemodialysis unit a notification for a patient, with his prescription, and lists the station's pending
// ones.
class frmNotificationforHemodialysis : public Window
{
    Q_OBJECT

public:
    frmNotificationforHemodialysis(Station &station, const Patient &patient, QWidget *parent);
    ~frmNotificationforHemodialysis() override;

private:
    void Load();
    void ShowPatient();
    void PickDialyzer(const QString &typed);

    HemodialysisRequest Entered() const;
    void RequireAll(const HemodialysisRequest &request) const;
    void Save();

    void ToggleList();
    void LoadList();
    void Revoke(const Row &request);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    Patient m_patient;
    QString m_patientClass;
    QDateTime m_listedAt;    // one that was sent later is not revoked in place of the listed one
    Posting m_posting{m_station, this};
};
