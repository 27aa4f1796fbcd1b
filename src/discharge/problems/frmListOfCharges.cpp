#include "frmListOfCharges.h"

#include "PatientProblems.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmListOfCharges.h"
#include "window/AfterSave.h"

namespace {

constexpr QColor marked(255, 0, 0);
const QString noProblem = u"X"_s;    // a code without charges, for the list until a problem is chosen

enum Column { Department, Item, Description, Slip, Quantity };

QVariantList Cells(const ProblemCharge &charge)
{
    return {charge.revenueCode, charge.itemCode, charge.description, charge.slip, charge.quantity};
}

QList<GridColumn> Columns(bool hasQuantity)
{
    return {{Department, u"Dept"_s},
            {Item, u"Item"_s},
            {Description, u"Description"_s, ColumnStyle::Rest},
            {Slip, u"Charge Slip"_s},
            ShownIf(hasQuantity, {Quantity, u"Qty"_s, ColumnStyle::Number})};
}

QList<ProblemCharge> Copied(QList<ProblemCharge> charges)
{
    charges.removeIf([](const ProblemCharge &charge) { return !charge.isCopied; });
    return charges;
}

}

frmListOfCharges::frmListOfCharges(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmListOfCharges>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->mshCharges->SetColumns(Columns(true));
    m_ui->mshCharges->SetEmptyText(u"No charge is left"_s);
    m_ui->mshChargesForPP->SetColumns(Columns(false));
    m_ui->mshChargesForPP->SetEmptyText(u"No charges"_s);
    for (ListGrid *list : {m_ui->mshCharges, m_ui->mshChargesForPP})
        list->SetStartRow(ListGrid::StartRow::None);    // one Enter too many adds and removes nothing
    m_ui->txtPP->setText(GetLatestPatientProblem(station, patient.admission));
    m_ui->cboPatientProblem->addItems(GetSeparateClaimProblems(station, patient.admission));
    m_ui->cboPatientProblem->setCurrentIndex(-1);

    On(m_ui->cboPatientProblem, &QComboBox::activated, [this] { ChooseProblem(); });
    On(m_ui->mshCharges, &ListGrid::Chosen, [this](int row) {
        m_markedFor = m_ui->cboPatientProblem->currentIndex();
        ToggleMark(row);
    });
    On(m_ui->mshChargesForPP, &ListGrid::Chosen, [this](int row) { Remove(row); });
    On(m_ui->cmdSave_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave_0, m_ui->cmdSave_1);
    Attempt([this] { LoadCharges(); });
}

frmListOfCharges::~frmListOfCharges() = default;

bool frmListOfCharges::HasEntries() const
{
    return std::ranges::any_of(m_posted, &ProblemCharge::isCopied);
}

QString frmListOfCharges::ChosenCode()
{
    return GetPatientProblemCode(m_station, m_ui->cboPatientProblem->currentText());
}

QString frmListOfCharges::ListedCode()
{
    return m_ui->cboPatientProblem->currentIndex() < 0 ? noProblem : ChosenCode();
}

// Charges that were marked before any problem was chosen are for this one. Those marked for another problem are
// dropped, if the nurse agrees.
void frmListOfCharges::ChooseProblem()
{
    QComboBox &problem = *m_ui->cboPatientProblem;
    if (HasEntries() && m_markedFor >= 0 && m_markedFor != problem.currentIndex()) {
        if (!ConfirmDropEntries())
            return problem.setCurrentIndex(m_markedFor);
        m_posted.clear();
    }
    LoadCharges();
}

// Reads both lists anew, and marks again what was marked. The lower list is emptied first: after a failure it must not
// hold the charges of the problem that was chosen before.
void frmListOfCharges::LoadCharges()
{
    const QList<ProblemCharge> copies = Copied(m_posted);
    m_ofProblem.clear();
    m_ui->mshChargesForPP->Clear(u"The list could not be read"_s);
    m_ui->mshCharges->Load([this] { return m_posted = GetPostedCharges(m_station, m_patient); }, Cells);
    m_ui->mshChargesForPP->Load([this] { return m_ofProblem = GetProblemCharges(m_station, m_patient, ListedCode()); },
                                Cells);
    for (const ProblemCharge &copy : copies) {
        const auto isCopy = [&](const ProblemCharge &charge) { return !charge.isCopied && charge.IsSame(copy); };
        if (const auto found = std::ranges::find_if(m_posted, isCopy); found != m_posted.end())
            ToggleMark(int(found - m_posted.begin()));
    }
}

// Marks a posted charge and copies it to the problem's list, or takes both back. One without a slip cannot be told from
// others, and is never copied.
void frmListOfCharges::ToggleMark(int row)
{
    ProblemCharge &charge = m_posted[row];
    charge.isMarked = !charge.isMarked;
    m_ui->mshCharges->SetRowColor(row, charge.isMarked ? marked : QColor());
    if (charge.slip.isEmpty())
        return;
    charge.isCopied = charge.isMarked;
    const auto isCopy = [&](const ProblemCharge &other) { return other.isCopied && other.IsSame(charge); };
    if (charge.isMarked)
        m_ofProblem.append(charge);
    else if (const auto copy = std::ranges::find_if(m_ofProblem, isCopy); copy != m_ofProblem.end())
        m_ofProblem.erase(copy);
    m_ui->mshChargesForPP->Load([this] { return m_ofProblem; }, Cells);
    m_ui->mshChargesForPP->SetCurrentRow(charge.isMarked ? int(m_ofProblem.size()) - 1 : -1);
}

void frmListOfCharges::Remove(int row)
{
    const ProblemCharge charge = m_ofProblem.at(row);
    if (!charge.IsComplete())
        return;
    if (Ask(this, u"Are you sure you want to remove this item?\n\n"_s + charge.description, Answer::No)
        && ConfirmOrGiveUp(m_station, this, u"Changes not saved. \nAre you sure you want to save these charges?"_s,
                           m_patient)) {
        RemoveProblemCharge(m_station, m_patient, charge, ListedCode());
        m_posted.removeIf([&](const ProblemCharge &posted) { return posted.IsSame(charge); });
        return AfterSave(
            m_station, this, [this] { LoadCharges(); }, u"The item was removed."_s);
    }
    LoadCharges();
}

void frmListOfCharges::Save()
{
    const QString code = ChosenCode();
    if (!ConfirmOrGiveUp(m_station, this, u"Charges were not saved. \nAre you sure you want to save these charges?"_s,
                         m_patient))
        return;
    AssignCharges(m_station, m_patient, Copied(m_ofProblem), code);
    Tell(this, u"Successffuly Saved"_s);
    accept();
}
