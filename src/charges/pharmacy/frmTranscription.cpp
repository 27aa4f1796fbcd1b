#include "frmTranscription.h"

#include "SendRequests.h"
#include "frmTranscriptionStatus.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "ui_frmTranscription.h"

frmTranscription::frmTranscription(Station &station, const Patient &patient, QWidget *parent)
    : EntryWindow(station, patient, TranscriptionProfile(), false, parent),
      m_ui(std::make_unique<Ui::frmTranscription>())
{
    m_ui->setupUi(AddPanel());
    setWindowTitle(u"Pharmacy Transcription Notes"_s);
    FrameHint(u"Instructions"_s);
    m_ui->txtAccount->setText(patient.accountNumber);
    m_ui->txtDateAdmitted->setText(DateTimeText(patient.admitted));
    m_ui->txtDoctor2->setText(patient.attendingDoctor1.CompleteName);
    m_ui->txtDoctor1->setText(patient.admittingDoctor.CompleteName);
    m_ui->txtPno->setText(patient.hospitalNumber);
    m_ui->txtAge->setText(patient.age);
    m_ui->txtStatus->setText(patient.civilStatus);
    m_ui->txtDiagnosis->setText(patient.admittingDiagnosis);
    m_ui->txtDiagnosis->setCursorPosition(0);
    AddButton(u"cmdListTranscription"_s, u"List of Pending Transcription Notes"_s,
              [this] { OpenWindow<frmTranscriptionStatus>(m_patient); });
}

frmTranscription::~frmTranscription() = default;

void frmTranscription::Save()
{
    const QList<RequestLine> lines = Entry().LinesToSend();
    if (lines.isEmpty())
        return;
    m_posting.Post([&] { return SendTranscription(m_station, m_patient, lines); },
                   [this](const SentTranscription &sent) {
                       Entry().Clear();
                       m_ui->txtAssessment->setText(sent.assessment);
                       Tell(this, u"Transcription successfully saved."_s);
                       accept();
                   });
}
