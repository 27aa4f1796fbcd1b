#pragma once

#include "nursing/PatientProfile.h"
#include "nursing/ProfileFields.h"

// What a nurse has done to a profile, while others may have written into the record
struct ProfileChange {
    PatientProfile read;             // the record as it was when she began
    PatientProfile before, after;    // as the boxes showed it then, and now
};

struct SavedProfile {
    PatientProfile wanted;            // the record as it is now, with her changes
    QList<ProfileField> contested;    // the texts that stay as somebody else has changed them
    PatientProfile written;           // what is wanted, but for those
    PatientProfile stored;            // read back before the commit, so that it is known whatever fails afterwards
};

// In one transaction; without the review of systems and the course in the ward, which a hospital may lack
SavedProfile SaveProfileChange(Station &station, const QString &admission, const ProfileChange &change,
                               const QString &userId);
