#include "RecordEdit.h"

#include "data/Locks.h"
#include "platform/messages/Messages.h"

namespace {

// Of a long text its beginning, or the buttons below it would leave the screen
QString Beginning(const QString &stored)
{
    const QString text = stored.section(u'\n', 0, 7).left(500);
    return text.size() < stored.size() ? text + u" …"_s : text;
}

}

QString StoredNow(const QList<ContestedField> &fields)
{
    QString text = u"Somebody else has changed this after you opened it. Stored is now:\n"_s;
    for (const ContestedField &field : fields)
        text += u"\n%1 %2"_s.arg(field.label.endsWith(u':') ? field.label : field.label + u':',
                                 field.stored.trimmed().isEmpty() ? u"(nothing)"_s : Beginning(field.stored));
    return text + u"\n\n"_s;
}

QString ReplaceQuestion(const QList<ContestedField> &fields)
{
    return StoredNow(fields)
        + u"Replace it with your entry? With No nothing is saved, and your entries stay on the screen."_s;
}

QString StoreAgainQuestion()
{
    return u"Somebody else has deleted this record after you opened it.\n\nStore it again with your entries?"_s;
}

void LockRecord(Station &station, const QString &admission, const QString &subject)
{
    if (admission.isEmpty())
        LockNumber(station, subject);
    else
        LockAdmission(station, admission);
}

bool SaveWhileAgreed(QWidget *window, const std::function<void()> &save)
{
    for (;;) {
        Contested contested;
        try {
            save();
            return true;
        } catch (const Contested &found) {
            contested = found;
        }
        if (!Ask(window, contested.question, Icon::Warning, u"Confirmation"_s, Answer::No))
            return false;
        contested.agree();
    }
}
