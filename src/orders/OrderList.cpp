#include "OrderList.h"

#include "data/DepartmentCodes.h"
#include "data/Settings.h"

#include <QRegularExpression>

bool OrderLine::Includes(const CatalogueExam &other) const
{
    return std::any_of(members.begin(), members.end(),
                       [&other](const CatalogueExam &member) { return member.IsSame(other); });
}

QString WithoutStat(const QString &remarks)
{
    static const QRegularExpression stat(
        u"^STAT\\b[\\s,.:;-]*|[\\s,.:;-]*\\b(?<!\\bNOT |\\bNON |\\bNON-)STAT[.!]*$|^Y$"_s);
    return QString(remarks).remove(stat);
}

bool OffersAmPickUp(const Settings &settings, const QString &department)
{
    return department == Dept::Laboratory || settings.EnableAMPickUPNonLB;
}

bool IsAmPickUp(const Settings &settings, const OrderLine &line)
{
    static const QRegularExpression pickUp(u"((^|[,.:;/\\n-] *)(IN )?"
                                           "|\\b(NPO|FASTING)\\b[^,.;\\n]* "
                                           "|(?<!NOT |LATE )\\bFOR )"
                                           "(TOM(ORROW)? )?AM PICK[ -]?UP\\b"_s,
                                           QRegularExpression::CaseInsensitiveOption);
    const bool mayBeNamed = OffersAmPickUp(settings, line.exam.department) && !line.toInclude;
    return !line.isStat && (line.isAmPickUpTicked || (mayBeNamed && pickUp.match(line.remarks).hasMatch()));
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
    const auto isIncluded = [&line](const OrderLine &each) { return line.Includes(each.exam); };
    std::ranges::copy_if(m_lines, std::back_inserter(m_replaced), isIncluded);
    m_lines.removeIf(isIncluded);
    m_lines.append(line);
    Q_EMIT Changed();
}

void OrderList::Remove(const CatalogueExam &exam)
{
    const OrderLine *line = Find(exam);
    if (!line)
        return;
    m_lines.remove(line - m_lines.constData());
    // The last one first, since it may be a profile that includes others
    for (qsizetype at = m_replaced.size() - 1; at >= 0; --at) {
        if (!FindProfileWith(m_replaced[at].exam))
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
