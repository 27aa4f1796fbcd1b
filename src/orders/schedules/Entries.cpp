#include "Entries.h"

#include "components/DoctorEdit.h"
#include "platform/Messages.h"

std::optional<Doctor> ConfirmOptionalDoctor(DoctorEdit &box, const QString &role)
{
    const Doctor doctor = box.LookUp();
    const QString typed = box.Value().Code + box.Value().CompleteName;
    if (!doctor.Code.isEmpty() || typed.isEmpty()
        || Ask(box.window(),
               u"The %1 %2 is not in the list of doctors, and will not be booked. Do you want to go on?"_s.arg(role,
                                                                                                               typed),
               Answer::No))
        return doctor;
    box.setFocus();
    return std::nullopt;
}
