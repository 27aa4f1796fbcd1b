#include "PersonNames.h"

bool BeginsName(const QString &name, const QString &typed)
{
    const auto words = [](QString text) { return text.replace(u',', u' ').remove(u'\'').simplified(); };
    const QString beginning = words(typed);
    return !beginning.isEmpty()
        && (words(name).startsWith(beginning, Qt::CaseInsensitive)
            || WithoutAccents(words(name)).startsWith(beginning, Qt::CaseInsensitive));
}

QString WithoutAccents(const QString &text)
{
    QString letters = text.normalized(QString::NormalizationForm_D);
    return letters.removeIf([](QChar letter) { return letter.isMark(); });
}
