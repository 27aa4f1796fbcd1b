#include "OrderList.h"

#include "platform/messages/Messages.h"

#include <QRegularExpression>

bool OrderLine::Includes(const CatalogueExam &other) const
{
    return std::any_of(members.begin(), members.end(),
                       [&other](const CatalogueExam &member) { return member.IsSame(other); });
}

bool OrderLine::Replaces(const OrderLine &other) const
{
    return Includes(other.exam) && (isStat || !other.isStat);
}

bool IsStatRemark(const QString &remarks)
{
    return remarks == u"STAT" || remarks == u"Y";
}

QString WithoutProposal(QString remarks, const QString &proposed, const QString &others)
{
    if (!proposed.isEmpty() && (remarks + u' ').startsWith(proposed + u' '))    // a whole word, not that of "STATUS"
        remarks.replace(0, proposed.size(), others);
    return remarks.trimmed();
}

bool ConfirmStat(QWidget *parent, const QString &remarks)
{
    static const QRegularExpression word(u"\\bSTAT\\b"_s);
    return IsStatRemark(remarks) || (remarks.contains(word) && Ask(parent, u"Is it STAT?"_s, Answer::Neither));
}

const OrderLine *OrderList::Find(const CatalogueExam &exam) const
{
    const auto line = std::find_if(m_lines.begin(), m_lines.end(),
                                   [&exam](const OrderLine &each) { return each.exam.IsSame(exam); });
    return line == m_lines.end() ? nullptr : &*line;
}

const OrderLine *OrderList::FindProfileWith(const CatalogueExam &exam) const
{
    const auto line
        = std::find_if(m_lines.begin(), m_lines.end(), [&exam](const OrderLine &each) { return each.Includes(exam); });
    return line == m_lines.end() ? nullptr : &*line;
}

std::optional<Refusal> OrderList::CheckNotOrdered(const CatalogueExam &exam) const
{
    if (!Contains(exam))
        return std::nullopt;
    return Refusal{u"Examination is already in the Orders List."_s, Icon::Warning};
}

void OrderList::Add(const OrderLine &line)
{
    if (const auto refusal = CheckNotOrdered(line.exam))
        throw Refused(*refusal);
    const auto isReplaced = [&line](const OrderLine &each) { return line.Replaces(each); };
    std::ranges::copy_if(m_lines, std::back_inserter(m_replaced), isReplaced);
    m_lines.removeIf(isReplaced);
    const bool isIncluded = std::ranges::any_of(m_lines, [&](const OrderLine &each) { return each.Replaces(line); });
    (isIncluded ? m_replaced : m_lines).append(line);
    Q_EMIT Changed();
}

void OrderList::Remove(const CatalogueExam &exam)
{
    const OrderLine *line = Find(exam);
    if (!line)
        return;
    m_lines.remove(line - m_lines.constData());
    // Brings back what no other profile replaces; the last one first, since it may itself replace others
    for (qsizetype at = m_replaced.size() - 1; at >= 0; --at) {
        if (std::ranges::none_of(m_lines, [&](const OrderLine &each) { return each.Replaces(m_replaced[at]); }))
            m_lines.append(m_replaced.takeAt(at));
    }
    Q_EMIT Changed();
}

void OrderList::Clear()
{
    m_lines.clear();
    m_replaced.clear();
    Q_EMIT Changed();
}

Money OrderList::Total() const
{
    Money total;
    for (const OrderLine &line : m_lines)
        total += line.Amount().value_or(Money());
    return total;
}
