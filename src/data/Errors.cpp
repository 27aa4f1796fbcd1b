#include "Errors.h"

#include "Station.h"
#include "platform/database/Database.h"
#include "platform/database/Unanswered.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"

#include <QAbstractSpinBox>
#include <QComboBox>
#include <QLineEdit>

namespace {

void ReturnTo(QWidget *box)
{
    if (box->focusProxy())
        box = box->focusProxy();    // such as the name of a doctor
    box->setFocus();
    const auto *list = qobject_cast<QComboBox *>(box);
    if (auto *line = list ? list->lineEdit() : qobject_cast<QLineEdit *>(box))
        line->selectAll();
    else if (auto *spinBox = qobject_cast<QAbstractSpinBox *>(box))
        spinBox->selectAll();
}

// What the nurse can do after a failure, where nothing was stored before it
QString Advice(const std::exception &error)
{
    const auto *failure = dynamic_cast<const DatabaseError *>(&error);
    if (!failure)
        return {};
    return failure->kind == DatabaseError::Undone    ? u" Nothing was saved; please save again."_s
        : failure->kind == DatabaseError::Deadlocked ? u" Please try again."_s
        : failure->kind == DatabaseError::InDoubt    ? u" Please check whether it was saved before you repeat it."_s
                                                     : QString();
}

void TellFailure(Station &station, QWidget *parent, const std::exception &error, const QString &advice,
                 const QString &outcome, const QString &source)
{
    const QString lead = outcome.isEmpty() ? QString() : outcome + u"\n\n"_s;
    if (const auto *refused = dynamic_cast<const Refused *>(&error)) {
        TellRefusal(parent, lead + refused->refusal.text, refused->refusal.icon, refused->refusal.title);
        if (const auto *entry = dynamic_cast<const RefusedEntry *>(refused); entry && entry->box)
            ReturnTo(entry->box);
        return;
    }

    if (station.settings.SaveErrLog)
        WriteErrorLog(station, QString::fromUtf8(error.what()), source);
    // As a warning, which Enter does not close at once: the nurse may press it for the usual "successfully saved"
    Tell(parent, lead + QString::fromUtf8(error.what()) + advice + u"\n\nPlease notify your IT department."_s,
         Icon::Warning);
}

}

void ReportError(Station &station, QWidget *parent, const std::exception &error, const QString &outcome,
                 const QString &source)
{
    TellFailure(station, parent, error, Advice(error), outcome, source);
}

void ReportErrorAfterSave(Station &station, QWidget *parent, const std::exception &error, const QString &outcome,
                          const QString &source)
{
    TellFailure(station, parent, error, outcome.isEmpty() ? Advice(error) : QString(), outcome, source);
}

// When the server does not answer, the log on the same server would only hold up the nurse for longer
void LogError(Station &station, const std::exception &error, const QString &source) noexcept
{
    if (station.settings.SaveErrLog && !IsUnanswered(error))
        WriteErrorLog(station, QString::fromUtf8(error.what()), source);
}

void WriteErrorLog(Station &station, const QString &description, const QString &source) noexcept
{
    try {
        const TimeLimit limit(station.database, 3);
        station.database.Call(u"STATION..Quorvin_WriteErrorLog"_s, station.user.EmployeeCode, description.left(500),
                              source);
    } catch (const std::exception &) {
    }
}
