#include "PatientMenu.h"

#include "components/PatientSearch.h"
#include "discharge/frmHAMA.h"
#include "discharge/problems/frmPatientProblemMultiple.h"
#include "discharge/social/frmMSSReferral.h"
#include "meds/frmIVTag.h"
#include "nursing/PrecautionMenu.h"
#include "nursing/fluids/frmFluid.h"
#include "nursing/operation/ChecklistWindow.h"
#include "nursing/operation/frmSurgicalTreatment.h"
#include "orders/frmReprintLabForm.h"
#include "orders/schedules/frmCathlabSched.h"
#include "reports/ReportTable.h"

PatientMenu::PatientMenu(Station &station, QWidget *census) : m_station(station), m_census(census), m_menu(census)
{
    if (station.settings.IsSite(Site::VARPE)) {
        for (const ReportCommand *form : OfferedReports(station.settings, Door::FormsMenu))
            AddReport(form);
    } else if (station.settings.IsSite(Site::XJ)) {
        AddSurgicalEntries();
    } else {
        AddGeneralEntries();
    }
}

bool PatientMenu::OpensDuringTransfer(const Settings &settings)
{
    return settings.IsSite(Site::XJ) || settings.IsSite(Site::VARPE);
}

bool PatientMenu::Offer(const QString &admission, const QPoint &position)
{
    const Command command = m_commands.value(m_menu.exec(position));
    if (command)
        command(RequirePatient(m_station, admission));
    return bool(command);
}

template <typename Dialog>
PatientMenu::Command PatientMenu::Opens(auto... further)
{
    return [=, this](const Patient &patient) { Dialog(m_station, patient, further..., m_census).exec(); };
}

void PatientMenu::AddGeneralEntries()
{
    const Settings &settings = m_station.settings;
    if (settings.ShowCovidPatients)
        Add(u"mnuPatientProblem"_s, u"Patient Problem"_s, Opens<frmPatientProblemMultiple>());
    if (settings.ShowFluidIO)
        Add(u"mnuFluidIO"_s, u"Fluid Input and Output"_s, Opens<frmFluid>());
    AddReport(FindReport(settings, u"mnuCF4"_s));
    if (settings.ShowMSSReferral)
        Add(u"mnuMSSReferral"_s, u"MSS Referral"_s, Opens<frmMSSReferral>(std::nullopt));
    AddPrecautions();
    if (settings.ShowReprintLab)
        Add(u"mnuReprintLab"_s, u"Reprint Laboratory Requests"_s, Opens<frmReprintLabForm>());
    if (settings.EnableCLSched)
        Add(u"mnuCLSched"_s, u"Request Cathlab Schedule "_s, Opens<frmCathlabSched>());
}

void PatientMenu::AddSurgicalEntries()
{
    Add(u"mnuAuthorization"_s, u"Authorization (Surgical Treatment)"_s, Opens<frmSurgicalTreatment>());
    Add(u"mnuFluid"_s, u"Fluid Intake and Output"_s, Opens<frmFluid>());
    Add(u"mnuHAMA"_s, u"HAMA"_s, Opens<frmHAMA>());
    Add(u"mnuIV"_s, u"IV  Tag"_s, [this](const Patient &) { frmIVTag(m_station, m_census).exec(); });
    Add(u"mnuPreOP"_s, u"Nurse's Pre-Operative Checklist"_s, Opens<frmNursePreopChecklist>());
    Add(u"mnuPreAnesthetic"_s, u"Pre-Anesthetic Evaluation"_s, Opens<frmPreAnesthetic>());
    AddReport(FindReport(m_station.settings, u"mnuPhysicianOrder"_s));
}

void PatientMenu::AddPrecautions()
{
    for (QAction *category : AddPrecautionMenu(m_station, m_menu)->actions()) {
        m_commands.insert(category, [this, category](const Patient &patient) {
            SetPrecaution(m_station, m_census, patient, category->data().toString());
        });
    }
}

void PatientMenu::AddReport(const ReportCommand *report)
{
    if (report)
        Add(report->item.name, report->item.caption,
            [this, report](const Patient &patient) { RunReport(m_station, m_census, *report, patient); });
}

void PatientMenu::Add(const QString &name, const QString &caption, const Command &command)
{
    QAction *entry = m_menu.addAction(caption);
    entry->setObjectName(name);
    m_commands.insert(entry, command);
}
