#include "ProfileChange.h"

#include "data/Station.h"
#include "platform/Database.h"

SavedProfile SaveProfileChange(Station &station, const QString &admission, const ProfileChange &change,
                               const QString &userId)
{
    Transaction save(station.database);
    const PatientProfile record = ReadPatientProfile(station, admission);
    SavedProfile saved;
    saved.wanted = ApplyChanges(record, change.before, change.after);
    saved.contested = ContestedTexts(change.read, record, saved.wanted);
    saved.written = saved.wanted;
    for (const ProfileField &field : std::as_const(saved.contested))
        saved.written.texts[field.name] = record.texts[field.name];
    SavePatientProfile(station, saved.written, userId);
    saved.stored = ReadPatientProfile(station, admission);
    save.Commit();
    return saved;
}
