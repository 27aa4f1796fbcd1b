#include "frmAntibiotics.h"

#include "Notices.h"
#include "charges/pharmacy/AntimicrobialNotice.h"
#include "components/PatientSearch.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"

namespace {

constexpr QColor printed(255, 192, 128);

enum Column {
    RequestNumber,
    LastName,
    FirstName,
    MiddleName,
    Antimicrobial,
    Admission,
    DatePrinted,
    PrintedBy,
    StartDate
};

}

frmAntibiotics::frmAntibiotics(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Antimicrobial Orders on their 6th Day"_s, u"No antimicrobial is on its 6th day"_s)
{
    List().SetColumns({{LastName},
                       {FirstName},
                       {MiddleName},
                       {Antimicrobial, {}, ColumnStyle::Wrapped},
                       {Admission},
                       {DatePrinted},
                       {PrintedBy},
                       FurtherColumns(StartDate)});
    List().SetKey(RequestNumber);
    List().SetNameColumn(LastName, Admission);
    SetNote(u"Note: This is a list of patients with antimicrobial orders on their 6th day. List will be refreshed "
            "tomorrow at 12 AM."_s);
    AddLegend(u"Printed"_s, printed);
    AddButton(u"cmdAcknowledge"_s, u"&Print"_s, [this] { PrintNotice(); });
    Attempt([this] { Load(); });
}

Result frmAntibiotics::Read()
{
    return GetSixthDayOrders(m_station);
}

void frmAntibiotics::Paint(int row, const Row &order)
{
    if (!order.Text(RequestNumber).isEmpty() && !order.Text(DatePrinted).isEmpty())
        List().SetRowBackground(row, printed);
}

void frmAntibiotics::PrintNotice()
{
    const auto order = Selected();
    if (!order || order->Trimmed(LastName).isEmpty())
        return Tell(this, u"Please select item to print."_s);
    const auto user = ConfirmActingUser(m_station, this, FindPatient(m_station, order->Trimmed(Admission)));
    if (!user)
        return;

    const QDateTime start = order->Moment(StartDate);
    if (!start.isValid())
        throw std::runtime_error("The order's first day cannot be read.");
    const AntimicrobialNotice notice{order->Text(Antimicrobial), start, m_station.database.Now()};
    const QString admission = order->Trimmed(Admission), request = order->Text(RequestNumber);
    const ReportOptions options{.printed = [&] { StampAntimicrobialPrint(m_station, request, user->id); }};
    if (ShowAntimicrobialNotice(m_station, this, RequirePatient(m_station, admission), notice, options)
        != ReportOutcome::Failed)
        LogSixthDayNotice(m_station, admission, request, notice.Expiration(), user->id);
    Load();
}
