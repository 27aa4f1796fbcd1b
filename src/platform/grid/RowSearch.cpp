#include "RowSearch.h"

#include "RowModel.h"
#include "platform/text/PersonNames.h"

#include <QSet>

void RowSearch::SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient)
{
    m_nameColumn = column;
    m_codeColumn = patient;
}

// Whether the text is looked for in this column. Letters are a name, and belong to the column of names if there is one;
// "P02" is a room.
bool RowSearch::IsSearched(int section, const QString &text) const
{
    const bool isName
        = text.front().isLetter() && std::ranges::none_of(text, [](QChar sign) { return sign.isDigit(); });
    return m_model.Columns()[section].isShown && m_model.HoldsNames(section)
        && (!m_nameColumn || !isName || m_model.IsColumn(section, *m_nameColumn));
}

// The cell's text. That of a surname is "VERGARA, PILAR, REYES", with the names from the next two columns.
QString RowSearch::NameAt(int row, int section) const
{
    const QString text = m_model.TextAt(row, section);
    const bool isSurname
        = m_nameColumn && m_codeColumn && m_model.IsColumn(section, *m_nameColumn) && !text.contains(u',');
    const auto next = [&](int step) { return u", "_s + m_model.index(row, section + step).data().toString(); };
    return isSurname ? text + next(1) + next(2) : text;
}

bool RowSearch::IsShared(const QString &text, int found) const
{
    if (!m_codeColumn || FindNamed(text) == found)
        return false;
    const auto letters = [](const QString &name) { return WithoutAccents(WordsOf(name)).toCaseFolded(); };
    const QString typed = letters(text);
    QSet<QString> codes;
    for (int section = 0; section < m_model.columnCount(); ++section) {
        const auto begins = [&](int row) { return letters(NameAt(row, section)).startsWith(typed); };
        const auto isWhole = [&](int row) {    // of a patient also the surname alone, or with the first name
            const QString name = NameAt(row, section);
            const auto isTypedTo = [&](int part) { return letters(name.section(u',', 0, part)) == typed; };
            return isTypedTo(-1) || (m_nameColumn && (isTypedTo(0) || isTypedTo(1)));
        };
        if (!IsSearched(section, text) || !begins(found) || (typed.size() == 1 && !isWhole(found)))
            continue;
        for (int row = 0; row < m_model.rowCount(); ++row) {
            if (isWhole(found) ? isWhole(row) : begins(row))
                codes.insert(m_model.Text(row, *m_codeColumn));
        }
    }
    return codes.size() > 1;
}

int RowSearch::Find(const QString &text, int from) const
{
    const int named = FindNamed(text);
    return named >= 0 ? named : FindBeginning(text, from);
}

// Only a column in which no two rows are the same holds names or codes, and not a sex or a state
int RowSearch::FindNamed(const QString &text) const
{
    for (int section = 0; !text.isEmpty() && section < m_model.columnCount(); ++section) {
        QHash<QString, int> rows;
        for (int row = 0; IsSearched(section, text) && row < m_model.rowCount(); ++row)
            rows.insert(m_model.TextAt(row, section).toCaseFolded(), row);
        if (const auto named = rows.constFind(text.toCaseFolded());
            named != rows.cend() && rows.size() == m_model.rowCount())
            return *named;
    }
    return -1;
}

// The next row from "from" on, in the first column that has one. A whole surname, room or code comes before one that
// only begins so: "TAN" finds TAN, ANA before TANGCO, LUZ, and "260" the room before an admission number. If there is
// no other, "CARINO" finds CARIÑO, and "TAN A" finds TAN, ANA.
int RowSearch::FindBeginning(const QString &text, int from) const
{
    const auto find = [&](const auto &isMeant) {
        for (int section = 0; section < m_model.columnCount(); ++section) {
            for (int step = 0; IsSearched(section, text) && step < m_model.rowCount(); ++step) {
                const int row = (from + step) % m_model.rowCount();
                if (isMeant(NameAt(row, section)))
                    return row;
            }
        }
        return -1;
    };
    for (const QString &wanted : {text.size() > 1 ? text + u',' : text, text}) {
        for (const bool hasAccents : {true, false}) {
            const int row = find([&](const QString &name) {
                return ((hasAccents ? name : WithoutAccents(name)) + u',').startsWith(wanted, Qt::CaseInsensitive);
            });
            if (row >= 0)
                return row;
        }
    }
    return find([&](const QString &name) { return BeginsName(name, text); });
}
