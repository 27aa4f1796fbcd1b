#include "PrecautionMenu.h"

#include "Precautions.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "window/RecordEdit.h"

#include <QMenu>

QMenu *AddPrecautionMenu(Station &station, QMenu &popup)
{
    QMenu *menu = popup.addMenu(u"Precautions"_s);
    for (const PrecautionChoice &choice : OfferedPrecautions(station)) {
        QAction *command = menu->addAction(choice.caption);
        command->setObjectName(choice.command);
        command->setData(choice.category);
    }
    menu->setEnabled(!menu->isEmpty());
    return menu;
}

void SetPrecaution(Station &station, QWidget *parent, const Patient &patient, const QString &category)
{
    const auto read = [&] { return GetPrecautionCategory(station, patient.admission); };
    RecordEdit<QString> edit{.admission = patient.admission,
                             .fields = {WholeField<QString>(u"Precaution"_s)},
                             .loaded = read(),
                             .entered = category,
                             .read = read};
    edit.fields[0].shown
        = [names = GetPrecautionNames(station)](const QString &stored) { return names.value(stored, stored); };
    edit.fields[0].isDecision = true;
    const auto user = ConfirmActingUser(station, parent, patient);
    if (!user)
        return;

    const auto copy = [&](const QString &stored) {
        if (station.settings.UseBuildPrecaution)
            CopyToEmergencyVisit(station, patient.admission, stored);
        Tell(parent,
             u"Precaution successfully updated for patient %1: %2"_s.arg(patient.name, edit.fields[0].shown(stored)));
    };
    SaveRecord(
        station, parent, edit,
        [&](const QString &changed) { SavePrecautionCategory(station, patient.admission, changed); },
        [&](const QString &stored) {
            TryWriteStationLog(station, patient.admission, u"UPDATE PRECAUTION: "_s + stored, user->id);
            AfterSave(
                station, parent, [&] { copy(stored); },
                u"The precaution was saved, but not for the emergency visit."_s);
        });
}
