#include "frmStopMeds.h"

#include "startup/ActingUser.h"
#include "ui_frmStopMeds.h"
#include "window/RecordEdit.h"

using namespace UnitDoseColumn;

namespace {

constexpr QColor stoppedColor(255, 214, 210);

}

frmStopMeds::frmStopMeds(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmStopMeds>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->mshflexMeds->SetColumns(
        {{Medicine, {}, ColumnStyle::Rest}, {Quantity, {}, ColumnStyle::Number}, {Dosage}, {Started}, {Decision}});
    m_ui->mshflexMeds->SetEmptyText(u"No medicine for unit dose"_s);
    m_ui->mshflexMeds->SetStartRow(ListGrid::StartRow::None);    // one Enter too many stops nothing
    On(m_ui->mshflexMeds, &ListGrid::Chosen, [this](int row) {
        const QString &opposite = m_exception == Stops ? GoesOn : Stops;
        const bool isTakenBack
            = DecisionAt(row) == m_exception && AskToTakeBack(m_exception, m_ui->mshflexMeds->Text(row, Medicine));
        Decide(row, isTakenBack ? opposite : m_exception);
    });
    On(m_ui->mshflexMeds, &ListGrid::Picked, [this] { m_isNamed = m_ui->mshflexMeds->IsSearching(); });
    On(m_ui->optOption_0, &QPushButton::clicked, [this] { DecideAll(GoesOn); });
    On(m_ui->optOption_1, &QPushButton::clicked, [this] { DecideAll(Stops); });
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    Attempt([this] { Load(); });
    m_ui->cmdOption_0->setEnabled(m_ui->mshflexMeds->Count() > 0);
}

frmStopMeds::~frmStopMeds() = default;

void frmStopMeds::Load()
{
    ListGrid &list = *m_ui->mshflexMeds;
    list.Load([this] {
        const Result medicines = GetUnitDoses(m_station, m_patient.admission);
        m_loaded = ReadDecisions(medicines);
        return medicines;
    });
    m_decisions = m_loaded;
    for (int row = 0; row < list.Count(); ++row)
        Show(row, DecisionAt(row));
}

QString frmStopMeds::DecisionAt(int row) const
{
    return m_decisions[m_ui->mshflexMeds->Record(row).Text(Key)];
}

void frmStopMeds::Decide(int row, const QString &decision)
{
    const QString key = m_ui->mshflexMeds->Record(row).Text(Key);
    m_decisions[key] = decision;
    m_decided.insert(key);
    Show(row, decision);
}

void frmStopMeds::Show(int row, const QString &decision)
{
    m_ui->mshflexMeds->SetText(row, Decision, decision);
    m_ui->mshflexMeds->SetRowBackground(row, decision == Stops ? stoppedColor : QColor());
}

// Asks before "decision" is taken back. One Enter too many on a medicine that was just stopped, or the wish to stop it
// once more, would otherwise let it go on.
bool frmStopMeds::AskToTakeBack(const QString &decision, const QString &medicines)
{
    const QString question = decision == Stops ? u"Do you want to continue what was discontinued?"_s
                                               : u"Do you want to discontinue what was continued?"_s;
    return Ask(this, question + u"\n\n"_s + medicines, Answer::No);
}

void frmStopMeds::DecideAll(const QString &decision)
{
    const ListGrid &list = *m_ui->mshflexMeds;
    const auto wouldRestart = [&](int row) {
        return decision == GoesOn && DecisionAt(row) == Stops && m_loaded[list.Record(row).Text(Key)] == Stops;
    };
    QStringList restarted;    // stopped before she opened the window
    for (int row = 0; row < list.Count(); ++row) {
        if (wouldRestart(row))
            restarted.append(list.Text(row, Medicine));
    }
    const bool stayStopped = !restarted.isEmpty() && !AskToTakeBack(Stops, restarted.join(u'\n'));
    for (int row = 0; row < list.Count(); ++row)
        Decide(row, stayStopped && wouldRestart(row) ? Stops : decision);
    m_exception = decision == Stops ? GoesOn : Stops;
    ExpectEnter(m_ui->cmdOption_0, m_ui->mshflexMeds);    // a name that she types finds the one that is an exception
}

// Refuses to save while she has decided on no medicine, or not on the one whose name she has typed: a row that is only
// marked is easily taken for one that stops.
void frmStopMeds::RequireDecision()
{
    ListGrid &list = *m_ui->mshflexMeds;
    const auto refuse = [&list](const QString &medicine, const QString &advice = {}) {
        list.SetCurrentRow(-1);
        throw RefusedEntry(
            &list,
            {medicine + u" continued or discontinued yet. Double-click a line, or press <Enter> on it."_s + advice});
    };
    const auto marked = list.Selected();
    if (marked && m_isNamed && !m_decided.contains(marked->Text(Key)))
        refuse(marked->Trimmed(Medicine) + u" was not"_s);
    if (m_decided.isEmpty())
        refuse(u"No medicine was"_s, u"\n\nIf all go on, press \"Continue All\"."_s);
}

void frmStopMeds::Save()
{
    RequireDecision();
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Transaction data will not be saved. \nAre you sure you want to save this transaction?"_s,
        m_patient);
    if (!user)
        return;

    RecordEdit<UnitDoseDecisions> edit{
        .admission = m_patient.admission, .fields = {}, .loaded = m_loaded, .entered = m_decisions, .read = [this] {
            return ReadDecisions(GetUnitDoses(m_station, m_patient.admission));
        }};
    for (int row = 0; row < m_ui->mshflexMeds->Count(); ++row) {
        const Row medicine = m_ui->mshflexMeds->Record(row);
        edit.fields.append(RowField<UnitDoseDecisions>(medicine.Trimmed(Medicine), medicine.Text(Key)));
        edit.fields.last().isDecision = m_decided.contains(medicine.Text(Key));
    }
    const auto write = [&](const UnitDoseDecisions &decisions) {
        for (const QString &key : m_loaded.keys())    // all that she was shown
            SaveUnitDose(m_station, m_patient.admission, key, decisions.value(key), user->id);
    };
    SaveRecord(m_station, this, edit, write, [this] { accept(); });
}
