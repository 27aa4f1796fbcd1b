#include "Entries.h"

#include "components/DoctorEdit.h"
#include "data/Station.h"
#include "platform/boxes/DateEdits.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"

std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role)
{
    const auto doctor = box.LookUp();
    const QString typed = box.Value().Code + box.Value().CompleteName;
    if (!doctor || !doctor->Code.isEmpty() || typed.isEmpty()
        || Ask(box.window(),
               u"The %1 %2 is not in the list of doctors, and will not be booked. Do you want to go on?"_s.arg(role,
                                                                                                               typed),
               Answer::No))
        return doctor;
    box.setFocus();
    return std::nullopt;
}

bool ConfirmSecondRequest(QWidget *parent, const QString &procedure, const QString &schedule)
{
    return Ask(parent,
               u"%1 is already requested for this patient:\n%2\n\nDo you want to request it once more?"_s.arg(procedure,
                                                                                                              schedule),
               Answer::No);
}

bool ConfirmStart(Station &station, const QDateTime &start, TimeEdit *box)
{
    constexpr int hour = 60 * 60;
    if (start.addSecs(hour) >= station.database.Now()
        || Ask(box->window(),
               u"%1 has passed. Do you want to send the request all the same?"_s.arg(DateTimeText(start)), Answer::No))
        return true;
    box->setFocus(Qt::TabFocusReason);
    return false;
}
