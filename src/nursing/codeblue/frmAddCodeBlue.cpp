#include "frmAddCodeBlue.h"

#include "ui_frmAddCodeBlue.h"

#include <QRegularExpression>

frmAddCodeBlue::frmAddCodeBlue(Station &station, const Patient &patient, const CodeBlueEvent &event, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmAddCodeBlue>()), m_isNew(event.sequence.isEmpty()),
      m_entry(station, patient, CodeBlueEntry::LogNewEvent::No, this)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtSequence->setText(event.sequence);
    m_ui->txtSequence->setVisible(!m_isNew);
    m_ui->lblSequence->setVisible(!m_isNew);
    if (!m_isNew) {
        m_ui->cmdSave_0->setText(u"Edit"_s);
        // As for a new event. Otherwise the ID with which the nurse signs would be typed into the remarks.
        m_ui->cmdSave_0->setShortcut(Qt::ALT | Qt::Key_S);
    }
    On(m_ui->Option1_3, &QRadioButton::toggled, [this](bool isChosen) { m_ui->txtOthers->setVisible(isChosen); });
    On(m_ui->Option1_3, &QRadioButton::clicked, [this] { m_ui->txtOthers->setFocus(); });    // she types it next
    for (QRadioButton *option : {m_ui->Option1_0, m_ui->Option1_1, m_ui->Option1_2, m_ui->Option1_3})
        On(option, &QRadioButton::clicked, [this] { DropStoredOutcome(); });
    On(m_ui->cmdSave_0, &QPushButton::clicked, [this] { m_entry.Save(Outcome(), [this] { accept(); }); });
    SetButtons(m_ui->cmdSave_0, m_ui->cmdSave_1);
    m_entry.Begin({m_ui->dtpDate, m_ui->dtpTime, m_ui->txtRemarks}, event);
    ExpectEnter(m_ui->cmdSave_0, m_ui->txtRemarks);    // the nurse may type on after she has chosen an outcome
    m_ui->dtpDate->setFocus();
}

frmAddCodeBlue::~frmAddCodeBlue() = default;

// The outcome is stored in front of the remarks. One that the nurse now chooses replaces it, or the record would say
// that the patient was revived and has expired.
void frmAddCodeBlue::DropStoredOutcome()
{
    static const QRegularExpression outcome(u"^(?:(?:CPR Stopped|Revived|Expired)? ,| .*? ) Remarks: "_s);
    const QString remarks = m_ui->txtRemarks->toPlainText();
    if (!remarks.contains(outcome))
        return;
    m_ui->txtRemarks->setPlainText(QString(remarks).remove(outcome));
    m_ui->txtRemarks->GoBehind();    // where she types on
}

// What is stored in front of the remarks
QString frmAddCodeBlue::Outcome() const
{
    if (m_ui->Option1_3->isChecked() && !m_ui->txtOthers->text().isEmpty())
        return u" %1  Remarks: "_s.arg(m_ui->txtOthers->text());
    for (const QRadioButton *option : {m_ui->Option1_0, m_ui->Option1_1, m_ui->Option1_2}) {
        if (option->isChecked())
            return option->text() + u" , Remarks: "_s;
    }
    return m_isNew ? u" , Remarks: "_s : QString();
}
