#include "frmRequestReprint.h"

#include "data/DepartmentCodes.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "ui_frmRequestReprint.h"

namespace {

enum ItemColumn { Code, Description, Frequency, Quantity, Remarks };

}

frmRequestReprint::frmRequestReprint(Station &station, const Patient &patient, const QString &department,
                                     QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmRequestReprint>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_form.department = department;
    m_form.isDuplicate = true;

    ListGrid *transactions = m_ui->mshPerTransaction;
    transactions->SetColumns({{TransactionColumn::Requested, u"Date/Time Requested"_s},
                              {TransactionColumn::Nurse, u"Requesting Nurse"_s, ColumnStyle::Rest},
                              {TransactionColumn::Items, u"No. of Items"_s, ColumnStyle::Number}});
    transactions->SetEmptyText(u"Nothing was requested"_s);
    transactions->SetKey(TransactionColumn::Key);
    transactions->SetStartRow(ListGrid::StartRow::None);
    m_ui->mshDetailed->SetColumns({{Code, u"Code"_s},
                                   {Description, u"Description"_s, ColumnStyle::Rest},
                                   ShownIf(department != Dept::CentralSupply, {Frequency, u"Frequency"_s}),
                                   {Quantity, u"Quantity"_s, ColumnStyle::Number},
                                   {Remarks, u"Remarks"_s}});
    m_ui->mshDetailed->Clear(u"Select a request above"_s);

    On(transactions, &ListGrid::Picked, [=, this](int row) {
        if (row >= 0)
            return LoadRequestItems(transactions->Record(row));
        m_form.lines.clear();
        m_ui->mshDetailed->Clear(u"Select a request above"_s);
    });
    On(m_ui->cmdPrint, &QPushButton::clicked, [this] { Reprint(); });
    SetButtons(m_ui->cmdPrint, m_ui->cmdClose);
    LoadRequestTransactions();
}

frmRequestReprint::~frmRequestReprint() = default;

void frmRequestReprint::LoadRequestTransactions()
{
    m_ui->mshPerTransaction->Load(
        [this] { return ListRequestTransactions(m_station, m_patient.admission, m_form.department); });
}

void frmRequestReprint::LoadRequestItems(const Row &transaction)
{
    m_form.requested = ShownText(transaction.Value(TransactionColumn::Requested));
    m_form.nurse = transaction.Trimmed(TransactionColumn::Nurse);
    m_form.lines.clear();
    const QString key = transaction.Trimmed(TransactionColumn::Key);
    m_ui->mshDetailed->Load(
        [&] { return m_form.lines = ListRequestItems(m_station, m_patient.admission, m_form.department, key); },
        [](const RequestLine &line) {
            return QVariantList{line.code, line.description, line.dosage, *line.quantity, line.remarks};
        });
}

void frmRequestReprint::Reprint()
{
    if (m_form.lines.isEmpty())
        return Tell(this, u"Please select request transaction to reprint."_s);
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    m_form.printedBy = *user;
    ShowReport(m_station, this, FillRequestForm(m_patient, m_form),
               m_form.department == Dept::Pharmacy ? u"PHARMACY REQUEST FORM"_s : u"CENTRAL SUPPLIES REQUEST FORM"_s);
    LoadRequestTransactions();
}
