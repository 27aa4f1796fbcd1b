#include "ToggleFindingText.h"

#include <QStringList>

QString ToggleFindingText(const QString &text, const QString &finding, bool isTicked)
{
    QStringList findings = text.trimmed().split(u", "_s, Qt::SkipEmptyParts);
    findings.removeAll(finding);
    if (isTicked)
        findings.append(finding);
    return findings.join(u", "_s);
}
