#include "frmFinal.h"

#include "ChartMenu.h"
#include "LoadingMeter.h"
#include "PrecautionSigns.h"
#include "StatementOfAccount.h"
#include "components/PatientSearch.h"
#include "data/Account.h"
#include "dialogs/RoomTransfer.h"
#include "discharge/problems/PatientProblems.h"
#include "nursing/Diet.h"
#include "nursing/frmDoctors.h"
#include "nursing/sop/frmSOP.h"
#include "platform/database/Database.h"
#include "platform/database/Unanswered.h"
#include "platform/look/WorkArea.h"
#include "platform/messages/Messages.h"
#include "ui_frmFinal.h"

#include <QKeyEvent>
#include <QScrollArea>
#include <QScrollBar>
#include <QWindow>

namespace {

// "Nursing Services ( 3 West Medical ) - Maternity Package - VIP - Private"
QString Caption(const Station &station, const Patient &patient)
{
    QStringList parts{u"Nursing Services ( %1 )"_s.arg(station.name)};
    parts << patient.package << (patient.isVip ? u"VIP"_s : QString())
          << (station.settings.ShowAdmType ? patient.admissionType : QString());
    parts.removeAll(QString());
    return parts.join(u" - "_s);
}

}

frmFinal::frmFinal(Station &station, const Patient &patient, const QList<ChartTab> &tabs, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmFinal>()), m_patient(patient),
      m_signs(new PrecautionSigns(station, this)), m_pages(new ChartPages(station, patient, tabs, this))
{
    m_ui->setupUi(this);
    setWindowFlags(Qt::Window | Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowMinMaxButtonsHint
                   | Qt::WindowCloseButtonHint);
    m_menu = new ChartMenu(station, *m_pages, this);
    m_ui->layMenu->addWidget(m_signs);
    m_ui->layMenu->addWidget(m_menu, 1);
    m_ui->layChart->insertWidget(1, m_pages, 1);
    ShowUser();

    On(m_menu, &ChartMenu::WindowClosed, [this] { RefreshAfterWindow(); });
    On(m_menu, &ChartMenu::LeaveWanted, [this](ChartOutcome outcome) { Leave(outcome); });
    On(m_menu, &ChartMenu::PatientLeft, [this] { done(int(ChartOutcome::PatientList)); });
    m_ui->cmdViewSOP->setVisible(station.settings.isshowSOP);
    On(m_ui->cmdViewSOP, &QPushButton::clicked, [this] { OpenWindow<frmSOP>(); });
    On(m_pages, &ChartPages::PatientChanged, [this](const QString &saved) {
        TryToRead(
            [&] {
                if (LoadPatient())
                    ShowSigns(saved);
            },
            saved);
    });
    auto *minute = new QTimer(this);
    minute->setObjectName(u"tmrPrecautions"_s);
    On(minute, &QTimer::timeout, [this] { FollowSigns(); });
    minute->start(60'000);
    On(m_ui->fraPatientInfo, &PatientHeader::DoctorsWanted, [this] {
        if (!TellIfRefused(this, CheckTransactionPrerequisites(m_station, m_patient)))
            OpenWindow<frmDoctors>(m_patient);
    });
    // Tab reaches a new widget last, and a page is made when it is first seen. With the tabs behind the menu, it
    // follows them.
    setTabOrder(m_menu->findChildren<QPushButton *>().last(), m_pages);
    m_pages->setFocus();
    ShowPatient();
    FitSmallScreen();
}

frmFinal::~frmFinal() = default;

// On a screen that is too small for the chart, such as one enlarged to 150%, the page and the menu scroll each by
// itself, so that the patient's name never leaves the screen.
void frmFinal::FitSmallScreen()
{
    constexpr QSize wholeChart(1200, 690);
    const QSize room = RoomOnScreen(*this);
    if (room.expandedTo(wholeChart) == room)
        return;
    m_pages->LetPagesScroll();
    QScrollArea *menu = ScrollInPlace(*m_menu);
    menu->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    menu->setMinimumWidth(m_menu->sizeHint().width() + menu->verticalScrollBar()->sizeHint().width());
    if (room.width() < wholeChart.width()) {
        m_ui->layChart->removeWidget(m_ui->fraPatientInfo);
        m_ui->layWindow->insertWidget(0, m_ui->fraPatientInfo);
        m_ui->fraPatientInfo->setMinimumWidth(room.width() / 2);    // or a long value would make the whole chart scroll
    }
}

void frmFinal::ShowUser()
{
    m_ui->StatusBar1->setText(
        u"Server Name : %1     User : %2"_s.arg(m_station.ServerBanner(), m_station.user.employeename));
}

void frmFinal::FollowUser(bool isAnother)
{
    ShowUser();
    Attempt([this] {
        m_pages->AskRightsAgain();
        if (LoadPatient())    // the station may have stood for hours
            m_pages->Read();
    });
    if (isAnother && isVisible())    // or she may take this chart for that of her own patient
        Tell(this, u"The chart of %1 is still open."_s.arg(m_patient.name), Icon::Warning);
}

void frmFinal::showEvent(QShowEvent *event)
{
    Window::showEvent(event);
    if (!event->spontaneous())
        QTimer::singleShot(0, this, [this] { OpenOnceSeen(); });
}

// The rest is read when the nurse sees whose chart it is
void frmFinal::OpenOnceSeen()
{
    if (!windowHandle()->isExposed())
        return QTimer::singleShot(1, this, [this] { OpenOnceSeen(); });
    if (!Attempt([this] { Open(); }))
        done(int(ChartOutcome::PatientList));    // the room, and with it the prices, may be the old ones
}

void frmFinal::Open()
{
    if (std::exchange(m_isOpen, true))
        return;
    const TransferOutcome transfer = ConfirmChartRoomTransfer(m_station, this, m_patient);
    if (!transfer.mayGoOn)
        return done(int(ChartOutcome::PatientList));
    if (transfer.isAnswered && !LoadPatient())
        return;
    LoadingMeter meter(this);
    ShowSigns({}, [&](double share) { meter.Advance(share / 2); });
    Attempt([this] { m_pages->Read(); });    // without its first page the chart is still of use
    m_pages->TakeKeys();
}

// After one of the program's windows has closed over the chart
void frmFinal::Refresh()
{
    if (!LoadPatient())
        return;
    ShowSigns(u"What was saved in the last window is saved."_s);
    m_pages->Read();
}

// Reads the patient anew. When the admission is no longer there, tells so, closes the chart and gives false.
bool frmFinal::LoadPatient()
{
    const auto patient = FindPatient(m_station, m_patient.admission);
    if (!patient) {
        TellIfRefused(this, AdmissionNotFound(m_patient.admission));
        done(int(ChartOutcome::PatientList));
        return false;
    }
    m_patient = *patient;
    m_pages->SetPatient(m_patient);
    ShowPatient();
    return true;
}

void frmFinal::ShowPatient()
{
    setWindowTitle(Caption(m_station, m_patient));
    m_ui->fraPatientInfo->SetPatient(m_station, m_patient);
    m_signs->SetPatient(m_patient);
    m_menu->SetPatient(m_patient);
}

QList<frmFinal::Sign> frmFinal::Signs()
{
    return {[this] { m_signs->ShowCategory(); }, [this] { m_signs->ShowNote(); }, [this] { ShowProblem(); },
            [this] { ShowBalance(); }};
}

// "saved" says what was saved just before: the message about a failed read begins with it, or the nurse would take it
// for a failed save, and save again.
bool frmFinal::TryToRead(const std::function<void()> &read, const QString &saved)
{
    try {
        read();
        return true;
    } catch (const std::exception &error) {
        ReportErrorAfterSave(m_station, this, error, saved);
        return false;
    }
}

// A sign that cannot be read does not keep the nurse from seeing the others
void frmFinal::ShowSigns(const QString &saved, const std::function<void(double share)> &advance)
{
    m_areSignsRead = true;
    const QList<Sign> signs = Signs();
    for (int sign = 0; sign < signs.size(); ++sign) {
        m_areSignsRead &= TryToRead(signs[sign], saved);
        advance(double(sign + 1) / signs.size());
    }
}

// Another station may change them while the chart is open. Nothing is told here: a message would stand in the way of
// the nurse's work.
void frmFinal::FollowSigns()
{
    constexpr int longestAnswerSeconds = 3;
    const TimeLimit limit(m_station.database, longestAnswerSeconds);
    QList<Sign> due = Signs();
    if (m_areSignsRead)
        due = {[this] { m_signs->ShowCategory(); }, [this] { m_signs->ShowNote(); }};
    due.append([this] { FollowDiet(); });
    m_areSignsRead = true;
    for (const Sign &show : due) {
        try {
            show();
        } catch (const std::exception &error) {
            LogError(m_station, error);
            m_areSignsRead = false;
            if (IsUnanswered(error))
                return;    // each of the others would hold up the nurse's work for as long again
        }
    }
}

// Takes over the diet alone. The room stays as the chart has shown it: a save compares it with the stored one, and so
// tells the nurse when another station has moved her patient.
void frmFinal::FollowDiet()
{
    const DietOrder diet = ReadDiet(m_station, m_patient.admission);
    if (diet.code == m_patient.dietId)
        return;
    m_patient.diet = diet.name;
    m_patient.dietId = diet.code;
    ShowPatient();
}

void frmFinal::ShowProblem()
{
    if (m_station.settings.ShowCovidPatients)
        m_ui->fraPatientInfo->SetProblem(GetLatestPatientProblem(m_station, m_patient.admission));
}

void frmFinal::ShowBalance()
{
    if (m_station.settings.ShowOutstandingBalance)
        m_ui->fraPatientInfo->SetBalance(u"Outstanding Balance: Php "_s
                                         + GetOutstandingBalance(m_station, m_patient.admission).ToDisplay());
}

void frmFinal::keyPressEvent(QKeyEvent *event)
{
    if (!m_menu->Press(event->key()))
        Window::keyPressEvent(event);
}

void frmFinal::reject()
{
    Attempt([this] { Leave(ChartOutcome::PatientList); });
}

void frmFinal::Leave(ChartOutcome outcome)
{
    if (!m_pages->SendUnsentOrders())
        return;
    if (outcome == ChartOutcome::LeaveStation && !Ask(this, u"Do you want to exit the station?"_s))
        return;
    if (m_pages->ConfirmDropUnsavedText())
        done(int(outcome));
}

ChartOutcome OpenChart(Station &station, const Patient &patient, QWidget *parent)
{
    frmFinal chart(station, patient, parent);
    chart.setWindowState(Qt::WindowMaximized);
    return ChartOutcome(chart.exec());
}
