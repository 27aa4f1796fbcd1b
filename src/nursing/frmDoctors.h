#pragma once

#include "PatientDoctors.h"
#include "window/Window.h"

#include <array>

class DoctorEdit;
class QLabel;
namespace Ui {
class frmDoctors;
}

// The doctors of one admission: up to fifteen attending ones, who admitted the patient and who referred him.
class frmDoctors : public Window
{
    Q_OBJECT

public:
    enum class Mode { Plain, Sms };    // from a discharge order each doctor can be told of it by SMS

    frmDoctors(Station &station, const Patient &patient, QWidget *parent)
        : frmDoctors(station, patient, Mode::Plain, parent)
    {
    }
    frmDoctors(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~frmDoctors() override;

protected:
    bool focusNextPrevChild(bool next) override;

private:
    void AddDoctor(int number);
    QList<Doctor> ReadStored() const;
    void Load();
    void LoadDates();
    void GoToFreePlace(int firstNumber = 1, const QString &movedDoctor = {});
    void AddCellphone(int number, DoctorEdit &doctor);
    void SendSms(const QString &name, QLineEdit &box);
    void Save();

    const std::unique_ptr<Ui::frmDoctors> m_ui;
    const Patient m_patient;
    const Mode m_mode;
    std::array<DoctorEdit *, DoctorCount> m_doctors;    // in the order of the hospital's procedures
    std::array<QLabel *, DoctorCount> m_dates;          // when each was called in, where the hospital shows it
    QList<Doctor> m_loaded;                             // in the same order
    int m_storableDoctors = 0;                          // how many of them the hospital's procedure takes
};
