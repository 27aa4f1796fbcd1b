#include "PrecautionMenu.h"

#include "Precautions.h"
#include "data/Errors.h"
#include "data/Station.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"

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

bool SetPrecaution(Station &station, QWidget *parent, const Patient &patient, const QString &category)
{
    const auto user = ConfirmActingUser(station, parent, patient);
    if (!user)
        return false;
    SavePrecautionCategory(station, patient.admission, category, user->id);

    try {
        if (station.settings.UseBuildPrecaution)
            CopyToEmergencyVisit(station, patient.admission, category);
        Tell(parent, u"Precaution successfully updated for patient %1."_s.arg(patient.name));
    } catch (const std::exception &error) {
        ReportError(station, parent,
                    std::runtime_error("The precaution was saved, but not for the emergency visit.\n"
                                       + std::string(error.what())));
    }
    return true;
}
