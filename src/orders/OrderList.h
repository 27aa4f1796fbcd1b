#pragma once

#include "platform/messages/Refusal.h"
#include "platform/text/Money.h"
#include "startup/ActingUser.h"

#include <QObject>

// An examination of a department's catalogue. Each department has codes of its own, so only both together say
// which one is meant.
struct CatalogueExam {
    QString department;    // "LB", "XR" ...
    QString section;       // of the laboratory
    QString code;
    QString description;

    // A server takes "na" for "NA", and a profile may name its members so
    bool IsSame(const CatalogueExam &other) const
    {
        return department == other.department && code.compare(other.code, Qt::CaseInsensitive) == 0;
    }
};

// One examination as the nurse ordered it, with all that the department must know.
struct OrderLine {
    CatalogueExam exam;
    QList<CatalogueExam> members = {};    // what it consists of, if it is a laboratory profile
    int quantity = 1;
    std::optional<Money> price;    // of one; the department may price it later
    bool isStat = false;
    QString remarks;
    QString reason;
    QString specimen = u"0"_s;
    bool isAmPickUpTicked = false;
    bool isPortable = false;
    QString reader;
    QString onCall;
    bool toInclude = false;
    std::optional<Approval> approval;    // of a supervisor, for this line alone
    QString knownProcessing;             // see RepeatCheck

    std::optional<Money> Amount() const { return price ? std::optional(*price * quantity) : std::nullopt; }
    bool IsAmPickUp() const { return isAmPickUpTicked && !isStat; }    // what is urgent never waits for the morning
    bool Includes(const CatalogueExam &other) const;                   // as a profile
    bool Replaces(const OrderLine &other) const;    // the same, but no routine profile replaces a STAT examination
};

// Whether the remarks say no more than that the request is STAT. "Y" does so too: the nurse has meant it for the column
// STAT beside the remarks.
bool IsStatRemark(const QString &remarks);

// An option such as STAT puts its words before the nurse's remarks. Gives the remarks without these words, or with
// others in their place.
QString WithoutProposal(QString remarks, const QString &proposed, const QString &others = {});

// Whether new remarks make a routine request STAT. The nurse is asked where the word stands among others, as in "run
// stat now" or "stat K was 2.9".
bool ConfirmStat(QWidget *parent, const QString &remarks);

// What will be sent for one patient. Everything else on the screen is a view of it: an examination in a
// catalogue is ticked because this list has it.
class OrderList : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    const QList<OrderLine> &Lines() const { return m_lines; }
    int Count() const { return int(m_lines.size()); }
    bool IsEmpty() const { return m_lines.isEmpty(); }

    const OrderLine *Find(const CatalogueExam &exam) const;
    bool Contains(const CatalogueExam &exam) const { return Find(exam) != nullptr; }

    // The ordered profile that the examination belongs to, null if there is none
    const OrderLine *FindProfileWith(const CatalogueExam &exam) const;

    // Refuses an examination that is in the list already
    std::optional<Refusal> CheckNotOrdered(const CatalogueExam &exam) const;

    // A profile takes the place of the examinations that it replaces. When it is removed, they come back. Throws
    // Refused for an examination that is in the list already.
    void Add(const OrderLine &line);
    void Remove(const CatalogueExam &exam);
    void Clear();

    Money Total() const;

Q_SIGNALS:
    void Changed();

private:
    QList<OrderLine> m_lines;
    QList<OrderLine> m_replaced;    // by a profile
};
