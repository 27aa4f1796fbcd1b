#include "OrderList.h"

#include "data/DepartmentCodes.h"
#include "data/Settings.h"
#include "platform/messages/Messages.h"

#include <QRegularExpression>

namespace {

bool Has(const QString &remarks, const QString &words)
{
    return remarks.contains(QRegularExpression(words, QRegularExpression::CaseInsensitiveOption));
}

// A part of the remarks says what it begins with, as in "fasting, AM pick up"
const QString part = u"(^|[,.;/\\n] *| - )"_s;

// Beside STAT they only say how it is given or run. Any other word may deny it, as in "not for stat".
const QString wordsOfGiving
    = u"STAT|GIVE|RUN|REPEAT|PLS|PLEASE|NOW|TODAY|THEN|AND|NPO|PORTABLE|1ST|FIRST|LOADING|DOSE|"
      "\\d+(MG|GM?)?|MG|GM?|ML|X ?\\d+|UNITS?|TABS?|CAPS?|AMPS?|VIALS?|NEB|PO|SL|IV|IVTT|IM|SC|OD|BID|TID|QID|"
      "Q\\d+H?|HS|PRN"_s;

// Remarks that begin with STAT may still speak of another one, as in "stat K was 2.9"
const QString wordsOfDoubt
    = u"NOT|DONE|GIVEN|SERVED|SENT|TAKEN|WAS|CANCEL\\w*|DEFER\\w*|HOLD|REFUSED|ROUTINE|IF|PICK|DON.T"_s;

}

bool OrderLine::Includes(const CatalogueExam &other) const
{
    return std::any_of(members.begin(), members.end(),
                       [&other](const CatalogueExam &member) { return member.IsSame(other); });
}

bool OrderLine::Replaces(const OrderLine &other) const
{
    return Includes(other.exam) && (isStat || !other.isStat);
}

bool ConfirmStat(QWidget *parent, const QString &remarks)
{
    if (!Has(remarks, u"\\b(STAT|URGENT|ASAP)\\b|^Y$"_s))
        return false;
    const bool saysNoMore = Has(remarks, u"^(Y|(\\W|\\b(%1)\\b)*)$"_s.arg(wordsOfGiving));
    const bool isFirstOrLast = Has(remarks, u"^(FOR )?STAT\\b|[,.;] *(FOR )?STAT$"_s);
    return saysNoMore || (isFirstOrLast && !Has(remarks, u"\\b(%1)\\b"_s.arg(wordsOfDoubt)))
        || Ask(parent, u"Is it STAT?"_s, Answer::Neither);
}

QString WithoutProposal(QString remarks, const QString &proposed, const QString &others)
{
    if (!proposed.isEmpty() && (remarks + u' ').startsWith(proposed + u' '))    // and not the "STAT" of "STATUS"
        remarks.replace(0, proposed.size(), others);
    return remarks.trimmed();
}

bool OffersAmPickUp(const Settings &settings, const QString &department)
{
    return department == Dept::Laboratory || settings.EnableAMPickUPNonLB;
}

bool IsAmPickUp(const Settings &settings, const OrderLine &line)
{
    const bool mayBeNamed = OffersAmPickUp(settings, line.exam.department) && !line.toInclude;
    const bool isNamed = mayBeNamed && Has(line.remarks, part + u"((FOR|IN) )?AM PICK[ -]?UP\\b"_s);
    return !line.isStat && (line.isAmPickUpTicked || isNamed);
}

void ConfirmUrgency(const Settings &settings, QWidget *parent, OrderLine &line)
{
    line.isStat = line.isStat || ConfirmStat(parent, line.remarks);
    const bool mayWait = OffersAmPickUp(settings, line.exam.department) && !line.toInclude && !line.isStat;
    const QString morning = u"\\bPICK[ -]?UP\\b|(?<!\\d )\\bAM\\b"_s;    // and not "8 AM"
    if (mayWait && !IsAmPickUp(settings, line) && Has(line.remarks, morning))
        line.isAmPickUpTicked = Ask(parent, u"Is it for the AM pick-up?"_s, Answer::Neither);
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
    // The last one first, since it may be a profile that includes others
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
