#include "PersonNames.h"

bool BeginsName(const QString &name, const QString &typed)
{
    const QString beginning = WordsOf(typed), whole = WordsOf(name);
    return !beginning.isEmpty()
        && (whole.startsWith(beginning, Qt::CaseInsensitive)
            || WithoutAccents(whole).startsWith(beginning, Qt::CaseInsensitive));
}

QString WordsOf(QString name)
{
    return name.replace(u',', u' ').remove(u'\'').simplified();
}

QString WithoutAccents(const QString &text)
{
    QString letters = text.normalized(QString::NormalizationForm_D);
    return letters.removeIf([](QChar letter) { return letter.isMark(); });
}
