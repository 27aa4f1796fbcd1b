#include "AskAbout.h"

#include "platform/text/Literals.h"

bool AskAbout(QWidget *parent, const QString &name, const QString &admission, const QString &question, Icon icon,
              Answer preset)
{
    return Ask(parent, u"%1\n\n%2 ( %3 )"_s.arg(question, name.trimmed(), admission.trimmed()), icon, u"Confirmation"_s,
               preset);
}
