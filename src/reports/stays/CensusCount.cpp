#include "CensusCount.h"

namespace {

void Extend(CensusCount &count, const CensusCount &next)
{
    for (size_t movement = 0; movement < count.movements.size(); ++movement)
        count.movements[movement] += next.movements[movement];
    count.atEnd = next.atEnd;
    count.patientDays += next.patientDays;
}

}

QList<CensusCount> CountDays(const Result &stays, const QDate &from, const QDate &to)
{
    QList<CensusCount> days;
    for (QDate day = from; day <= to; day = day.addDays(1))
        days.append({day});

    // The beds are counted apart from the movements, so that records which contradict each other show on the paper
    int patients = 0;
    QList<int> bedsTaken(days.size());
    const auto record = [&](const QDate &day, std::optional<Movement> movement, int beds) {
        if (day < from) {
            patients += beds;
        } else if (day <= to) {
            bedsTaken[from.daysTo(day)] += beds;
            if (movement)
                ++days[from.daysTo(day)][*movement];
        }
    };
    for (const Row &row : stays) {
        const Stay stay(row);
        record(stay.since, stay.arrival, 1);
        if (stay.until.isValid())
            record(stay.until, stay.departure, -1);
    }

    for (qsizetype day = 0; day < days.size(); ++day) {
        days[day].atStart = patients;
        patients += bedsTaken[day];
        days[day].atEnd = days[day].patientDays = patients;
    }
    return days;
}

CensusCount Total(const QList<CensusCount> &counts)
{
    CensusCount total = counts.value(0);
    for (qsizetype next = 1; next < counts.size(); ++next)
        Extend(total, counts[next]);
    return total;
}

QList<CensusCount> ByMonth(const QList<CensusCount> &days)
{
    QList<CensusCount> months;
    for (const CensusCount &count : days) {
        if (months.isEmpty() || count.day.day() == 1)
            months.append(count);
        else
            Extend(months.last(), count);
    }
    return months;
}
