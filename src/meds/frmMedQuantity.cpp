#include "frmMedQuantity.h"

#include "data/Patient.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_frmMedQuantity.h"

#include <cmath>

frmMedQuantity::frmMedQuantity(Station &station, const Patient &patient, const MedicineLeft &medicine, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMedQuantity>()), m_medicine(medicine)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    for (QLineEdit *box : {m_ui->txtAmtPosted, m_ui->txtCurrentAmt})
        On(box, &QLineEdit::textChanged, [this] { m_ui->txtAmtAdministered->clear(); });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    Load();
}

frmMedQuantity::~frmMedQuantity() = default;

void frmMedQuantity::Load()
{
    m_ui->lblMedicine->setText(m_medicine.medicine.name);
    m_ui->lblPosted->setText(PlainNumber(std::nearbyint(m_medicine.medicine.Posted())));
    m_ui->lblCurrent->setText(u"Current Amount (of all %1 left):"_s.arg(PlainNumber(m_medicine.medicine.Remaining())));
    const std::optional<Amounts> &left = m_medicine.amounts;
    if (!left)
        return;
    ShowStoredText(*m_ui->txtUnit, left->unit);
    m_ui->txtAmtPosted->setText(left->posted);
    m_ui->txtCurrentAmt->setText(PlainNumber(left->current));
    for (QLineEdit *box : std::initializer_list<QLineEdit *>{m_ui->txtUnit, m_ui->txtAmtPosted, m_ui->txtCurrentAmt})
        box->setReadOnly(true);
    m_ui->txtAmtAdministered->setFocus();
}

void frmMedQuantity::Save()
{
    QLineEdit &unit = *m_ui->txtUnit;
    NumberEdit &current = *m_ui->txtCurrentAmt, &administered = *m_ui->txtAmtAdministered;
    if (unit.text().trimmed().isEmpty())
        throw RefusedEntry(&unit, {u"Please enter unit."_s});
    const auto currentAmount = current.Number();
    if (!currentAmount)
        throw RefusedEntry(&current, {u"Please enter current amount."_s});
    if (*currentAmount <= 0)
        current.Refuse();
    const auto dose = administered.Number();
    if (!dose)
        throw RefusedEntry(&administered, {u"Please enter amount administered."_s});
    if (*dose <= 0)
        administered.Refuse();
    if (*dose > *currentAmount)
        throw RefusedEntry(&administered, {u"Amount administered must not be greater than current amount."_s});
    m_entry = AdvancedEntry{{unit.text(), m_ui->txtAmtPosted->Entered(), *currentAmount}, *dose, m_medicine};
    accept();
}

std::optional<AdvancedEntry> AskAdvancedEntry(Station &station, QWidget *parent, const Patient &patient,
                                              const MedicineLeft &medicine)
{
    frmMedQuantity dialog(station, patient, medicine, parent);
    dialog.exec();
    return dialog.Entry();
}
