#include "RequestWindow.h"

#include "RequestForm.h"
#include "components/PatientSearch.h"
#include "orders/frmRequestingDoctor.h"
#include "platform/text/Formats.h"
#include "window/AfterSave.h"
#include "window/KeyFilters.h"

RequestWindow::RequestWindow(Station &station, const Patient &patient, const Department &department,
                             const std::optional<Approval> &approval, QWidget *parent)
    : EntryWindow(station, patient, department.profile, approval.has_value(), parent), m_department(department),
      m_approval(approval)
{
    IgnoreApostrophes(this);
    if (station.settings.PrintPHCSRequest)
        SetSaveCaption(u"Save/&Print"_s);
    SetNote(
        u"Upon hitting the SAVE button, all entered requests will be shown in the list of pending requests (Nursing "
        "Activity) and %1 department will be notified. Once processed, requests will be transferred to list of "
        "processed requests."_s.arg(department.name));
}

void RequestWindow::Save()
{
    if (!PassGate(m_station, this, m_patient, m_department.saveGate))
        return;
    const QList<RequestLine> lines = Entry().LinesToSend();
    const auto coverTest = lines.isEmpty() ? std::nullopt : TestCover(lines);
    if (!coverTest)
        return;
    const auto doctor = AskRequestingDoctor(m_station, m_patient, this);
    if (!doctor || !ValidateLicense(lines, *doctor))
        return;
    const auto user = ConfirmOrGiveUp(m_station, this, m_department.retryQuestion, m_patient);
    if (!user)
        return;

    const QString &department = m_department.profile.department;
    const SaveTests tests{.gates = {m_department.saveGate}, .others = {*coverTest}, .dependsOnStation = true};
    m_posting.Post(
        [&] {
            BeginSave(m_station, m_patient, tests);
            return SendRequests(m_station, m_patient, department, lines, *doctor, user->id, m_approval);
        },
        [this, lines, user](const SentRequests &sent) { Finish(lines, sent, *user); });
}

std::optional<SaveTests::Test> RequestWindow::TestCover(const QList<RequestLine> &)
{
    return [this] { return CheckGate(m_station, m_patient, m_department.coverGate, m_approval); };
}

// Whatever fails here, the rest is still done and the window closes
void RequestWindow::Finish(const QList<RequestLine> &lines, const SentRequests &sent, const ActingUser &user)
{
    Entry().Clear();
    if (m_station.settings.PrintPHCSRequest) {
        const RequestForm form{.department = m_department.profile.department,
                               .requested = DateTimeText(sent.moment),
                               .nurse = user.name,
                               .lines = lines,
                               .printedBy = user};
        const auto show = [&] {
            ShowReport(m_station, this, FillRequestForm(PatientNow(m_station, m_patient), form),
                       m_department.formCaption, {.outcome = wereSent});
        };
        AfterSave(m_station, this, show, wereSent);
    }
    for (int line = 0; line < lines.size(); ++line)
        AfterSave(
            m_station, this, [&] { FollowUp(lines[line], sent.numbers[line], user); }, wereSent);
    accept();
}
