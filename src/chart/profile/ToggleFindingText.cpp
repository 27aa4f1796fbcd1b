#include "ToggleFindingText.h"

#include <QStringList>

QString ToggleFindingText(const QString &text, const QString &finding, bool isTicked)
{
    QStringList findings = text.trimmed().split(u", "_s, Qt::SkipEmptyParts);
    const bool stoodAlone = findings.removeAll(finding) > 0;
    if (isTicked)
        findings.append(finding);
    else if (!stoodAlone)    // with the nurse's words behind it, as in "Lesions on both shins"
        findings.removeIf([&](const QString &each) { return each.startsWith(finding + u' '); });
    return findings.join(u", "_s);
}
