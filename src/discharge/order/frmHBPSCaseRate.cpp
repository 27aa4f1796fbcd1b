#include "frmHBPSCaseRate.h"

#include "DischargeOrderControls.h"
#include "components/PatientSearch.h"
#include "discharge/caserates/CodingFrame.h"
#include "discharge/caserates/FeesFrame.h"
#include "nursing/frmDoctors.h"
#include "platform/boxes/Edits.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/database/Database.h"

frmHBPSCaseRate::frmHBPSCaseRate(Station &station, const Patient &patient, const QString &userId, QWidget *parent)
    : DischargeOrderWindow(station, patient, SheetOpener::CaseRateOrder, userId, parent),
      m_fees(new FeesFrame(station, this))
{
    m_ui->fraOldPF->hide();
    m_ui->covidUnanswered->hide();
    m_ui->layFees->addWidget(m_fees);
    m_ui->fraOperationQRHC->setVisible(station.settings.HideCaseRateOptions);
    m_ui->frmNewOR->setVisible(!station.settings.HideCaseRateOptions);
    m_operated = new MomentBoxes(station.database, m_ui->dtpOperation, m_ui->dtpOperTime, MomentBoxes::Latest::Now);

    if (m_grid) {
        On(m_grid, &EntryGrid::LinesChanged, [this] { m_fees->FollowCoding(m_grid->Rows()); });
        On(m_grid, &CodingGrid::TagChanged, [this](CaseTag from, CaseTag to) { m_fees->FollowTags(from, to); });
    }
    On(m_ui->withOperation, &QRadioButton::toggled, [this](bool on) { EnableOperation(on); });
    On(m_ui->withOperation, &QRadioButton::clicked, [this] {
        LimitOperationDate();
        m_ui->dtpOperation->setFocus();    // she types it next
    });
    On(m_ui->cmdSMSDoctor, &QPushButton::clicked, [this] { SendSms(); });
    if (station.settings.IsSite(Site::QRHC))
        m_ui->frmNewOR->hide();
    else
        ShowPostedProcedures(station, patient.admission, *m_ui->flxRVS);
    Load();
}

void frmHBPSCaseRate::ShowOwn(const OrderEntries &order)
{
    m_fees->SetAttendingDoctor(m_patient.attendingDoctor1.Code);
    m_fees->Load(*order.fees);
    m_ui->txtOperation->SetStored(order.operation);
    ClearOptions({m_ui->withOperation, m_ui->withoutOperation});
    if (order.withOperation)
        (*order.withOperation ? m_ui->withOperation : m_ui->withoutOperation)->setChecked(true);
    if (order.withOperation == true)
        LimitOperationDate();
    if (order.operated.isValid())
        m_operated->Show(order.operated);
    else
        m_operated->ProposeNow();
    m_operated->StandStill();
    EnableOperation(order.withOperation == true);
}

void frmHBPSCaseRate::AddOwn(OrderEntries &entries) const
{
    entries.fees = m_fees->Entered();
    const bool isOperated = m_ui->withOperation->isChecked();
    if (!isOperated && !m_ui->withoutOperation->isChecked())
        return;
    entries.withOperation = isOperated;
    entries.operated = isOperated ? m_operated->Moment() : QDateTime();
    entries.operation = isOperated ? m_ui->txtOperation->ToStore() : QString();
}

void frmHBPSCaseRate::LockOwn(bool on)
{
    m_fees->SetLocked(on);
    m_ui->fraOperationQRHC->setEnabled(!on);
}

bool frmHBPSCaseRate::TakeOverOwn()
{
    if (!m_fees->TakeOverTyped())
        return false;
    if (m_grid)
        m_fees->FollowTags();
    return true;
}

std::optional<QString> frmHBPSCaseRate::ProblemQuestion(std::optional<bool> isCovidOnly) const
{
    if (isCovidOnly == true)
        return std::nullopt;
    return u"No patient problem tagged for this patient. Do you wish to continue?"_s;
}

void frmHBPSCaseRate::LimitOperationDate()
{
    const QDate today = m_station.database.Now().date();
    m_ui->dtpOperation->setDateRange(qMin(m_patient.FirstRecordDay(), today), today);
}

void frmHBPSCaseRate::EnableOperation(bool on)
{
    m_ui->dtpOperation->setEnabled(on);
    m_ui->dtpOperTime->setEnabled(on);
    m_ui->txtOperation->setEnabled(on);
}

void frmHBPSCaseRate::SendSms()
{
    // A fee that was typed without Enter is taken over first: other doctors fill the lists anew, and it would be lost
    if (!m_fees->TakeOverTyped() || OpenWindow<frmDoctors>(m_patient, frmDoctors::Mode::Sms) != Accepted)
        return;
    m_patient = RequirePatient(m_station, m_patient.admission);
    m_fees->SetAttendingDoctor(m_patient.attendingDoctor1.Code);
    if (ReadSavedFees(m_station, m_patient.admission))
        return;
    const Fees now = ReadFees(m_station, m_patient);
    const Fees before = ReplaceProposedFees(now);
    m_fees->SetFees(FollowDoctors(m_fees->Entered(), before, now));
}
