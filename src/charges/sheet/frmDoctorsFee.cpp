#include "frmDoctorsFee.h"

#include "Pricing.h"
#include "platform/keys/Keys.h"

#include <QKeyEvent>

frmDoctorsFee::frmDoctorsFee(Station &station, const Patient &patient, const Doctor &doctor, QWidget *parent)
    : ListWindow(station, parent, u"Doctor's Fee"_s, u"This doctor has no fees"_s), m_doctor(doctor)
{
    resize(640, 340);
    NamePatient(patient);
    SetNote(u"List of Professional Fees of %1\n\nDouble-click the list to select the professional fee of the doctor or "
            "use the arrow keys Up/Down then press the Enter Key."_s.arg(doctor.CompleteName));
    List().SetColumns(
        {{u"Description", u"Description"_s, ColumnStyle::Rest}, {u"Amount", u"Amount"_s, ColumnStyle::Amount}});
    On(&List(), &ListGrid::Chosen, [this](int row) {
        m_fee = List().Record(row).Amount(u"Amount");
        accept();
    });
    frmDoctorsFee::Load();
}

// Of several fees none is marked: an Enter that was meant for the quantity would take the first
void frmDoctorsFee::Load()
{
    ListWindow::Load();
    if (List().Count() > 1)
        List().SetCurrentRow(-1);
}

// An Enter that has picked no fee stays in the list: the nurse still has to pick one
void frmDoctorsFee::keyPressEvent(QKeyEvent *event)
{
    if (!IsEnter(event->key()) || focusWidget() != &List())
        ListWindow::keyPressEvent(event);
}

Result frmDoctorsFee::Read()
{
    return DoctorsFees(m_station, m_doctor.Code);
}

Money PickDoctorsFee(Station &station, QWidget *parent, const Patient &patient, const Doctor &doctor)
{
    frmDoctorsFee picker(station, patient, doctor, parent);
    picker.exec();
    return picker.SelectedDoctorFee();
}
