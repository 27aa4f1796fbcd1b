#include "RevokingUser.h"

#include "data/Rights.h"
#include "platform/messages/Refusal.h"

std::optional<ActingUser> AskRevokingUser(Station &station, QWidget *parent, const Patient &patient,
                                          const QString &question, const QString &noRight)
{
    const auto user = ConfirmOrGiveUp(station, parent, question, patient, AskReason::Yes);
    if (user && !HasNurseRight(station, NurseRight::Revoke, user->id))
        throw Refused({noRight});
    return user;
}
