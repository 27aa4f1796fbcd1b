#include "frmRemarks.h"

#include "Departments.h"
#include "LabSpecimens.h"
#include "components/PatientSearch.h"
#include "data/DepartmentCodes.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "ui_frmRemarks.h"
#include "window/KeyFilters.h"
#include "window/RecordEdit.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QTimer>

namespace {

const QStringList transplants{u"Non-Transplant"_s, u"Transplant"_s};
const QStringList dialyses{u"None"_s, u"Pre-Dialysis"_s, u"Post-Dialysis"_s};

// A status is stored as its position in the list
int ShowStatus(QComboBox *box, const QStringList &texts, const QString &status)
{
    for (const QString &text : texts)
        box->addItem(text, QString::number(box->count()));
    box->setCurrentIndex(box->findData(status.isEmpty() ? u"0"_s : status));
    return box->currentIndex();
}

}

// True names for numbered controls
struct frmRemarks::Controls : Ui::frmRemarks {
    QRadioButton *&routine = optStat_0;
    QRadioButton *&stat = optStat_1;
};

frmRemarks::frmRemarks(Station &station, const Patient &patient, const Subject &subject, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_admission(patient.admission), m_subject(subject),
      m_isLaboratory(subject.exam.department == Dept::Laboratory)
{
    m_ui->setupUi(this);
    IgnoreApostrophes(this);
    m_ui->lblTitle->setText(subject.exam.description);
    NamePatient(patient);

    const QString department = subject.exam.department;
    m_ui->Check1->setVisible(station.settings.ShowTodayOnRemarks);
    m_ui->chkAMPickUp->setVisible(m_isLaboratory || station.settings.EnableAMPickUPNonLB);
    m_ui->chkPortable->setVisible(department == Dept::Ultrasound || department == Dept::Xray);
    m_ui->chkToInclude->setVisible(m_isLaboratory && station.settings.IsSite(Site::QRHC));
    m_ui->fraReader->setVisible(subject.asksReader);
    m_ui->frmDetails->setRowVisible(m_ui->cboSpecimen, m_isLaboratory);
    m_ui->frmDetails->setRowVisible(m_ui->cboTransplant, m_isLaboratory && station.settings.IsSite(Site::QRHC));
    m_ui->frmDetails->setRowVisible(m_ui->cboDialysis, m_isLaboratory && station.settings.IsSite(Site::QRHC));
    ExpectEnter(m_ui->cmdEnter, m_ui->txtRemarks);
    setTabOrder(m_ui->cboDialysis, m_ui->cboSpecimen);    // so that a Tab behind the specimen leads to no status
    if (m_isLaboratory)
        LoadLaboratory();

    ConnectOptions();
    m_ui->stat->setChecked(subject.approval || subject.corrected.isStat);
    m_ui->chkAMPickUp->setChecked(subject.corrected.IsAmPickUp());
    if (subject.approval) {
        for (QWidget *option : std::initializer_list<QWidget *>{m_ui->routine, m_ui->stat, m_ui->chkAMPickUp})
            option->setEnabled(false);
    }
    m_ui->txtRequestingDoctor->SetUp(station, {.isChecked = true});
    On(m_ui->cmdEnter, &QPushButton::clicked, [this] { Enter(); });
    SetButtons(m_ui->cmdEnter, m_ui->cmdCancel);
    adjustSize();
}

frmRemarks::~frmRemarks() = default;

void frmRemarks::LoadLaboratory()
{
    const QList<NamedCode> specimens = GetLabExamSpecimens(m_station, m_subject.exam.code);
    for (const NamedCode &specimen : specimens)
        m_ui->cboSpecimen->addItem(specimen.name, specimen.code);
    if (specimens.size() > 1) {
        m_ui->cboSpecimen->setPlaceholderText(u"Select specimen"_s);
        m_ui->cboSpecimen->setCurrentIndex(-1);
        m_ui->cboSpecimen->setFocus();
    }

    m_status = ReadStatus();
    m_shownTransplant = ShowStatus(m_ui->cboTransplant, transplants, m_status.transplant);
    m_shownDialysis = ShowStatus(m_ui->cboDialysis, dialyses, m_status.dialysis);
}

void frmRemarks::ConnectOptions()
{
    On(m_ui->stat, &QRadioButton::toggled, [this](bool isStat) { ProposeRemarks(isStat ? u"STAT"_s : QString()); });
    On(m_ui->Check1, &QCheckBox::toggled, [this](bool on) {
        if (on || m_proposed == u"TODAY")
            ProposeRemarks(on ? u"TODAY"_s : QString());
    });
    On(m_ui->chkAMPickUp, &QCheckBox::toggled, [this](bool on) { ToggleAmPickUp(on); });
    On(m_ui->chkToInclude, &QCheckBox::toggled, [this](bool on) { m_ui->chkAMPickUp->setVisible(!on); });
    for (const QComboBox *list : {m_ui->cboSpecimen, m_ui->cboTransplant, m_ui->cboDialysis})
        list->view()->installEventFilter(this);
}

// Puts the words of an option before what the nurse has typed, in place of those of another option. A blank follows, so
// that she can type on.
void frmRemarks::ProposeRemarks(QString words)
{
    if (words.isEmpty() && m_ui->Check1->isChecked())
        words = u"TODAY"_s;    // still ticked, although "STAT" had stood in its place
    const QString typed = WithoutProposal(m_ui->txtRemarks->toPlainText(), m_proposed);
    m_proposed = words;
    m_ui->txtRemarks->setPlainText(words.isEmpty() ? words : words + u' ');
    if (m_ui->txtRemarks->Append(typed))
        return;
    m_proposed.clear();
    m_ui->txtRemarks->setPlainText(typed);
}

void frmRemarks::ToggleAmPickUp(bool on)
{
    m_ui->routine->setChecked(true);
    ProposeRemarks(on ? u"In AM PICK UP"_s : QString());
    m_ui->stat->setEnabled(!on);
    m_ui->chkToInclude->setVisible(m_isLaboratory && m_station.settings.IsSite(Site::QRHC) && !on);
    if (m_isLaboratory && !on)
        ApplyStatRule();
}

void frmRemarks::ApplyStatRule()
{
    if (const auto isStat = IsStatByRule(m_station, m_subject.exam.code))
        (*isStat ? m_ui->stat : m_ui->routine)->setChecked(true);
}

// Enter on an option or in the last text accepts the dialog, since the boxes that follow are seldom needed. In a
// drop-down box it only leads to the button, where what the nurse types still goes into the remarks (ExpectEnter). But
// while nothing is chosen in that box, the button is pressed, which tells her so.
void frmRemarks::keyPressEvent(QKeyEvent *event)
{
    const QWidget *from = focusWidget();
    const auto *box = qobject_cast<const QComboBox *>(from);
    const bool isOption = qobject_cast<const QRadioButton *>(from) || qobject_cast<const QCheckBox *>(from);
    const bool isLastText = from == m_ui->txtRemarks && !m_subject.asksReader && !NeedsReason();
    if (!IsEnter(event->key()) || !(box || isOption || isLastText))
        return Window::keyPressEvent(event);
    m_ui->cmdEnter->setFocus();
    if (!box || box->currentIndex() < 0)
        m_ui->cmdEnter->click();
}

// When an open list closes and its box has an entry, the focus goes to the button, as after Enter. After a Tab it is in
// the next box already.
bool frmRemarks::eventFilter(QObject *control, QEvent *event)
{
    if (event->type() == QEvent::Hide) {
        QTimer::singleShot(0, this, [this] {
            const auto *list = qobject_cast<QComboBox *>(focusWidget());
            if (list && list->currentIndex() >= 0)
                m_ui->cmdEnter->setFocus();
        });
    }
    return Window::eventFilter(control, event);
}

bool frmRemarks::NeedsReason() const
{
    return m_station.settings.blnRequireRadioReason && FindDepartment(m_subject.exam.department).needsReason;
}

// Asks about remarks that look like an examination. With one Enter too few, the nurse may have typed the next one here,
// where it would never be requested.
bool frmRemarks::ConfirmRemarks(QPlainTextEdit *box)
{
    const QString remarks = WithoutProposal(box->toPlainText(), m_proposed);
    const Department department = FindDepartment(m_subject.exam.department);
    if (remarks.isEmpty() || !IsExam(m_station, department.code, !department.isTypedFromCatalogue, remarks)
        || Ask(this,
               u"%1 looks like an examination. As a remark it is not requested.\n\nIs it a remark about %2?"_s.arg(
                   remarks, m_subject.exam.description),
               Icon::Warning, u"Confirmation"_s, Answer::Neither))
        return true;
    box->setFocus();
    box->moveCursor(QTextCursor::End);
    box->find(remarks, QTextDocument::FindBackward);    // marks it, without the "In AM PICK UP" of an option before it
    return false;
}

bool frmRemarks::ValidateEntries()
{
    const QString remarks = m_ui->txtRemarks->toPlainText();
    const QString reason = m_ui->txtReason->toPlainText();
    if (m_station.settings.IsSite(Site::QRHC)
        && (remarks + u'|' + reason).contains(u"TO INCLUDE", Qt::CaseInsensitive)) {
        Tell(this, u"Please use the checkbox below to tag exam as TO INCLUDE."_s, Icon::Critical);
    } else if (NeedsReason() && reason.trimmed().isEmpty()) {
        Tell(this, u"Please enter reason of procedure."_s, Icon::Critical);
        m_ui->txtReason->setFocus();
    } else if (m_isLaboratory && m_ui->cboSpecimen->currentIndex() < 0) {
        Tell(this, u"Please select specimen."_s, Icon::Warning);
        m_ui->cboSpecimen->setFocus();
    } else {
        return ConfirmRemarks(m_ui->txtRemarks) && ConfirmRemarks(m_ui->txtReason)
            && m_ui->txtRequestingDoctor->Resolve();
    }
    return false;
}

void frmRemarks::Enter()
{
    if (!ValidateEntries())
        return;
    OrderLine line;
    line.exam = m_subject.exam;
    line.remarks = m_ui->txtRemarks->toPlainText().trimmed();
    line.isStat = m_ui->stat->isChecked();
    line.reason = m_ui->txtReason->toPlainText();
    line.specimen = m_isLaboratory ? m_ui->cboSpecimen->currentData().toString() : u"0"_s;
    line.isAmPickUpTicked = m_ui->chkAMPickUp->isChecked();
    line.isPortable = m_ui->chkPortable->isChecked();
    line.reader = m_ui->txtRequestingDoctor->Value().Code;
    line.onCall = m_ui->txtOnCall->text();
    line.toInclude = m_ui->chkToInclude->isChecked();
    line.approval = m_subject.approval;
    line.isStat = line.isStat || ConfirmStat(this, line.remarks);
    SaveStatus();
    m_entered = line;
    accept();
}

LabStatus frmRemarks::ReadStatus() const
{
    const Patient stored = RequirePatient(m_station, m_admission);
    return {stored.transplantId, stored.dialysisId};
}

// Stores the transplant and dialysis status, if the nurse has changed it. The examination is ordered also when this
// fails.
void frmRemarks::SaveStatus()
{
    LabStatus entered = m_status;
    if (m_ui->cboTransplant->currentIndex() != m_shownTransplant)
        entered.transplant = m_ui->cboTransplant->currentData().toString();
    if (m_ui->cboDialysis->currentIndex() != m_shownDialysis)
        entered.dialysis = m_ui->cboDialysis->currentData().toString();
    if (entered == m_status)
        return;
    RecordEdit<LabStatus> edit{
        .admission = m_admission,
        .fields = {Field(u"Transplant"_s, &LabStatus::transplant), Field(u"Dialysis"_s, &LabStatus::dialysis)},
        .loaded = m_status,
        .entered = entered,
        .read = [this] { return ReadStatus(); }};
    edit.fields[0].shown = [](const LabStatus &status) { return transplants.value(status.transplant.toInt()); };
    edit.fields[1].shown = [](const LabStatus &status) { return dialyses.value(status.dialysis.toInt()); };
    try {
        SaveRecord(
            m_station, this, edit,
            [this](const LabStatus &status) {
                UpdatePatientOtherInfo(m_station, m_admission, status.transplant, status.dialysis);
            },
            [] {});
    } catch (const DatabaseError &error) {
        ReportError(m_station, this, error, u"The transplant and dialysis status was not changed."_s);
    }
}

std::optional<OrderLine> AskRemarks(Station &station, QWidget *parent, const Patient &patient,
                                    const frmRemarks::Subject &subject)
{
    frmRemarks dialog(station, patient, subject, parent);
    dialog.exec();
    return dialog.Entered();
}
