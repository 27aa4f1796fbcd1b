#include "frmSearchRecievable.h"

#include "charges/posting/frmCharge.h"
#include "components/PatientSearch.h"
#include "data/Account.h"
#include "frmDischargeViewing.h"
#include "platform/keys/Keys.h"
#include "ui_frmSearchRecievable.h"
#include "window/KeyFilters.h"

#include <QKeyEvent>
#include <QScopeGuard>

namespace {

constexpr QColor billed(0, 0, 255);
constexpr QColor cashBasis(255, 0, 0);

}

frmSearchRecievable::frmSearchRecievable(Station &station, SearchMode mode, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSearchRecievable>()), m_mode(mode)
{
    m_ui->setupUi(this);
    SetButtons(m_ui->cmdSearch, m_ui->cmdClose);
    IgnoreApostrophes(this);
    m_ui->fraLoading->hide();
    if (mode == SearchMode::Discharged)
        setWindowTitle(u"Search Patient - Previous Records"_s);
    else
        m_ui->fraLegend->SetEntries({{.text = u"Billed Patient"_s, .letters = billed},
                                     {.text = u"Cash Basis Patient"_s, .letters = cashBasis}});

    m_ui->MSHFlexList->SetColumns({{u"Hospital #", u"Hospital #"_s},
                                   {u"Admission #", u"ADM. Num."_s},
                                   {u"Patient Name", u"Patient Name"_s, ColumnStyle::Rest},
                                   {u"Admission Date", u"Admission Date"_s},
                                   {u"Date Discharged", u"Discharged Date"_s},
                                   {u"Billing Date", u"Billing Date"_s}});
    m_ui->MSHFlexList->SetNameColumn(u"Patient Name", u"Hospital #");
    m_ui->MSHFlexList->SetEmptyText(u"No patient was found."_s);
    On(m_ui->MSHFlexList, &ListGrid::Chosen, [this](int row) {
        if (m_mode == SearchMode::Discharged)
            OpenDischargedHistory(m_ui->MSHFlexList->Record(row));
        else
            OpenReceivableCharges(m_ui->MSHFlexList->Record(row));
    });
    for (QLineEdit *box : SearchBoxes()) {
        box->installEventFilter(this);
        On(box, &QLineEdit::textChanged, [this](const QString &text) { m_ui->cmdSearch->setEnabled(!text.isEmpty()); });
        // Until it is searched nobody is marked, whom Enter could open in the wanted patient's place
        On(box, &QLineEdit::textEdited, [this] { m_ui->MSHFlexList->SetCurrentRow(-1); });
    }
    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { SearchReceivablePatients(); });
    On(m_ui->optPatientType_0, &QRadioButton::clicked, [this] {
        m_ui->optPatientType_0->setChecked(true);    // an option without a second would let itself be cleared
        m_ui->MSHFlexList->Clear(u"Press Enter in a search field to list the patients."_s);
    });
    Attempt([this] { SearchReceivablePatients(); });    // where all patients are too many, one may still be found
}

frmSearchRecievable::~frmSearchRecievable() = default;

QList<QLineEdit *> frmSearchRecievable::SearchBoxes() const
{
    return {m_ui->txtSearch_0, m_ui->txtSearch_1, m_ui->txtSearch_2};
}

// A search has one criterion, so entering a box empties the others. Enter and the arrows must therefore not move on.
bool frmSearchRecievable::eventFilter(QObject *object, QEvent *event)
{
    if (event->type() == QEvent::FocusIn) {
        for (QLineEdit *box : SearchBoxes()) {
            if (box != object)
                box->clear();
        }
    } else if (event->type() == QEvent::KeyPress) {
        const auto *key = static_cast<QKeyEvent *>(event);
        if (IsEnter(key->key())) {
            Attempt([this] { SearchReceivablePatients(); });
            static_cast<QLineEdit *>(object)->selectAll();    // the next search begins anew
            return true;
        }
        if (key->key() == Qt::Key_Up || key->key() == Qt::Key_Down)
            return true;
        if (object == m_ui->txtSearch_0 && key->text().size() == 1 && key->text()[0].isDigit())
            return true;
    }
    return Window::eventFilter(object, event);
}

void frmSearchRecievable::SearchReceivablePatients()
{
    const PastSearch search{.lastName = m_ui->txtSearch_0->text(),
                            .hospitalNumber = m_ui->txtSearch_1->text(),
                            .admission = m_ui->txtSearch_2->text()};
    m_ui->MSHFlexList->Load([&] { return SearchPastAdmissions(m_station, m_mode, search); });
    if (m_mode == SearchMode::Receivable)
        Attempt([this] { ColorReceivableRows(); });    // a late charge does not depend on them
}

// The server is asked for each unbilled row, which can take a while
void frmSearchRecievable::ColorReceivableRows()
{
    ListGrid &list = *m_ui->MSHFlexList;
    QList<int> unbilled;
    for (int row = 0; row < list.Count(); ++row) {
        if (list.Record(row).Trimmed(u"Billing Date").isEmpty())
            unbilled.append(row);
        else
            list.SetRowColor(row, billed);
    }

    m_ui->barLoading->setRange(0, list.Count());
    m_ui->fraLoading->show();
    const auto hide = qScopeGuard([this] { m_ui->fraLoading->hide(); });
    m_ui->fraLoading->repaint();
    for (const int row : std::as_const(unbilled)) {
        if (IsAdmissionOnCashBasis(m_station, list.Record(row).Trimmed(u"Admission #")))
            list.SetRowColor(row, cashBasis);
        m_ui->barLoading->setValue(row + 1);
    }
}

void frmSearchRecievable::OpenDischargedHistory(const Row &picked)
{
    OpenWindow<frmDischargeViewing>(picked.Trimmed(u"Admission #"), picked.Trimmed(u"Hospital #"));
}

// The patient first: the check for the invoice would call an unknown account invoiced
void frmSearchRecievable::OpenReceivableCharges(const Row &picked)
{
    const QString admission = picked.Trimmed(u"Admission #");
    const auto patient = FindPatient(m_station, admission);
    if (!patient)
        return Tell(this, u"The patient of admission %1 was not found."_s.arg(admission), Icon::Warning);
    if (!TellIfRefused(this, CheckNotInvoiced(m_station, admission)))
        OpenWindow<frmCharge>(*patient, ChargeMode::Receivable);
}
