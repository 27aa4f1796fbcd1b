#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <QDateTime>
#include <QStringList>
#include <QVariant>

#include <memory>

// One row of a result. Columns are known by name, without regard to letter case, or by position from 0.
// A column that the result does not have is an error, a null is an empty value.
class Row
{
public:
    QVariant Value(int column) const;
    QVariant Value(QStringView column) const;
    bool HasColumn(int column) const;    // older hospitals' procedures give fewer

    QString Text(auto column) const { return ToText(Value(column)); }    // with the blanks around it
    QString Trimmed(auto column) const { return ToText(Value(column)).trimmed(); }
    QString TrimmedIfGiven(int column) const { return HasColumn(column) ? Trimmed(column) : QString(); }
    int Integer(auto column) const { return qRound(ToNumber(Value(column))); }
    double Number(auto column) const { return ToNumber(Value(column)); }
    Money Amount(auto column) const { return ToMoney(Value(column)); }
    QDateTime Moment(auto column) const { return ToMoment(Value(column)); }
    QTime Time(auto column) const { return ToTime(Value(column)); }    // of a moment, or a text that is a time alone
    bool Flag(auto column) const { return ToFlag(Value(column)); }
    bool IsNull(auto column) const { return Value(column).isNull(); }

private:
    friend class Result;
    struct Data;

    Row(std::shared_ptr<const Data> data, int row) : m_data(std::move(data)), m_row(row) { }

    static QString ToText(const QVariant &value);
    static double ToNumber(const QVariant &value);
    static Money ToMoney(const QVariant &value);
    static QDateTime ToMoment(const QVariant &value);
    static QTime ToTime(const QVariant &value);
    static bool ToFlag(const QVariant &value);

    std::shared_ptr<const Data> m_data;
    int m_row;
};

// What a statement gave, read whole. Copies share their rows.
class Result
{
public:
    Result() = default;
    Result(QStringList columns, QList<QVariantList> rows, qint64 affected = 0);

    int Count() const;
    bool IsEmpty() const { return Count() == 0; }
    // Rows that a change has met, as the embedded hospital counts them. The program asks Database::Change instead.
    qint64 Affected() const { return m_affected; }

    QStringList Columns() const;
    int Column(QStringView name) const;    // -1 if there is none
    bool HasColumn(QStringView name) const { return Column(name) >= 0; }

    Row operator[](int row) const { return Row(m_data, row); }
    Row First() const { return Row(m_data, 0); }

    class Iterator
    {
    public:
        Iterator(const Result &result, int row) : m_result(result), m_row(row) { }
        Row operator*() const { return m_result[m_row]; }
        Iterator &operator++()
        {
            ++m_row;
            return *this;
        }
        bool operator!=(const Iterator &other) const { return m_row != other.m_row; }

    private:
        const Result &m_result;
        int m_row;
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, Count()}; }

private:
    std::shared_ptr<const Row::Data> m_data;
    qint64 m_affected = 0;
};
