#include "frmMedQuantity.h"

#include "data/Patient.h"
#include "dialogs/RefuseEntry.h"
#include "platform/DecimalKeys.h"
#include "platform/Edits.h"
#include "platform/Formats.h"
#include "ui_frmMedQuantity.h"

#include <cmath>

frmMedQuantity::frmMedQuantity(Station &station, const Patient &patient, const Medicine &medicine, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMedQuantity>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    for (QLineEdit *box : {m_ui->txtAmtPosted, m_ui->txtCurrentAmt, m_ui->txtAmtAdministered})
        FilterDecimalKey(*box);
    for (QLineEdit *box : {m_ui->txtAmtPosted, m_ui->txtCurrentAmt})
        On(box, &QLineEdit::textChanged, [this] { m_ui->txtAmtAdministered->clear(); });
    On(m_ui->txtAmtAdministered, &QLineEdit::textChanged, [this] { RefuseTooMuch(); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    Load(patient, medicine);
}

frmMedQuantity::~frmMedQuantity() = default;

void frmMedQuantity::Load(const Patient &patient, const Medicine &medicine)
{
    m_ui->lblMedicine->setText(medicine.name);
    m_ui->lblPosted->setText(PlainNumber(std::nearbyint(medicine.Posted())));
    const auto left = LoadLastQuantity(m_station, patient.admission, medicine.code);
    if (!left)
        return;
    ShowStoredText(*m_ui->txtUnit, left->unit);
    ShowStoredText(*m_ui->txtAmtPosted, left->posted);
    ShowStoredText(*m_ui->txtCurrentAmt, PlainNumber(left->current));
    for (QLineEdit *box : {m_ui->txtUnit, m_ui->txtAmtPosted, m_ui->txtCurrentAmt})
        box->setReadOnly(true);
    m_ui->txtAmtAdministered->setFocus();
}

void frmMedQuantity::RefuseTooMuch()
{
    const auto administered = ParseNumber(m_ui->txtAmtAdministered->text());
    if (!administered || *administered <= ParseNumber(m_ui->txtCurrentAmt->text()).value_or(0))
        return;
    Tell(this, u"Amount administered must not be greater than current amount."_s);
    m_ui->txtAmtAdministered->clear();
}

void frmMedQuantity::Save()
{
    QLineEdit &unit = *m_ui->txtUnit, &posted = *m_ui->txtAmtPosted, &current = *m_ui->txtCurrentAmt,
              &administered = *m_ui->txtAmtAdministered;
    const double currentAmount = ParseNumber(current.text()).value_or(0);
    const double dose = ParseNumber(administered.text()).value_or(0);
    if (unit.text().trimmed().isEmpty())
        return RefuseEntry(unit, u"Please enter unit."_s);
    if (current.text().isEmpty())
        return RefuseEntry(current, u"Please enter current amount."_s);
    if (currentAmount <= 0)
        return RefuseEntry(current, u"The current amount must be a number above 0, such as 2.5."_s);
    if (administered.text().isEmpty())
        return RefuseEntry(administered, u"Please enter amount administered."_s);
    if (dose <= 0)
        return RefuseEntry(administered, u"The amount administered must be a number above 0, such as 0.5."_s);
    if (!posted.isReadOnly() && !posted.text().isEmpty() && !ParseNumber(posted.text()))
        return RefuseEntry(posted, u"The posted amount must be a number, such as 2.5."_s);
    m_entry = AdvancedEntry{{unit.text(), posted.text(), currentAmount}, dose};
    accept();
}

std::optional<AdvancedEntry> AskAdvancedEntry(Station &station, QWidget *parent, const Patient &patient,
                                              const Medicine &medicine)
{
    frmMedQuantity dialog(station, patient, medicine, parent);
    dialog.exec();
    return dialog.Entry();
}
