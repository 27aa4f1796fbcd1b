// Puts the embedded hospital behind server.py: reads each request as a line of JSON and answers with one.

#include "platform/sql/EmbeddedDatabase.h"

#include <QCoreApplication>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include <iostream>

namespace {

class Engine : public EmbeddedDatabase
{
public:
    using EmbeddedDatabase::EmbeddedDatabase;

    QJsonObject Answer(const QJsonObject &request)
    {
        if (request.contains(u"tran"_s)) {
            Step(request[u"tran"_s].toString());
            return {};
        }
        QVariantList values;
        for (const QJsonValue &parameter : request[u"params"_s].toArray())
            values.append(Value(parameter[0].toString(), parameter[1]));
        if (request.contains(u"call"_s))
            return Told(Run({request[u"call"_s].toString(), true, values}));
        static const QRegularExpression placeholder(u"@P[0-9]+"_s);
        return Told(Run({request[u"sql"_s].toString().replace(placeholder, u"?"_s), false, values}));
    }

private:
    void Step(const QString &step)
    {
        if (step == u"begin")
            Begin();
        else if (step == u"commit")
            Commit();
        else
            Rollback();
    }

    static QVariant Value(const QString &type, const QJsonValue &value)
    {
        if (value.isNull())
            return {};
        if (type == u"datetime")
            return QDateTime::fromString(value.toString(), u"yyyy-MM-dd HH:mm:ss.zzz"_s);
        if (type == u"decimal")
            return QVariant::fromValue(Money::FromText(value.toString()).value());
        return value.toVariant();
    }

    static QString Type(const Result &result, int column)
    {
        for (const Row &row : result) {
            const QVariant value = row.Value(column);
            if (value.isNull())
                continue;
            if (value.userType() == qMetaTypeId<Money>())
                return u"money"_s;
            switch (value.userType()) {
            case QMetaType::Bool:
                return u"bit"_s;
            case QMetaType::Int:
                return u"int"_s;
            case QMetaType::LongLong:
                return u"bigint"_s;
            case QMetaType::Double:
                return u"float"_s;
            case QMetaType::QDateTime:
                return u"datetime"_s;
            default:
                return u"text"_s;
            }
        }
        return u"text"_s;
    }

    static QJsonValue Plain(const QVariant &value, const QString &type)
    {
        if (value.isNull())
            return QJsonValue::Null;
        if (type == u"money")
            return value.userType() == qMetaTypeId<Money>() ? value.value<Money>().ToText() : value.toString();
        if (value.userType() == QMetaType::QDateTime)
            return value.toDateTime().toString(u"yyyy-MM-dd HH:mm:ss.zzz"_s);
        return type == u"text" ? QJsonValue(value.toString()) : QJsonValue::fromVariant(value);
    }

    static QJsonObject Told(const Result &result)
    {
        if (result.Columns().isEmpty())
            return {{u"results"_s, QJsonArray{QJsonObject{{u"affected"_s, result.Affected()}}}}};
        QJsonArray columns;
        QStringList types;
        for (int column = 0; column < result.Columns().size(); ++column) {
            types.append(Type(result, column));
            columns.append(QJsonArray{result.Columns()[column], types.last()});
        }
        QJsonArray rows;
        for (const Row &row : result) {
            QJsonArray values;
            for (int column = 0; column < types.size(); ++column)
                values.append(Plain(row.Value(column), types[column]));
            rows.append(values);
        }
        return {{u"results"_s, QJsonArray{QJsonObject{{u"columns"_s, columns}, {u"rows"_s, rows}}}}};
    }
};

}

int main(int argc, char **argv)
{
    QCoreApplication application(argc, argv);
    Engine engine(application.arguments().value(1));
    for (std::string line; std::getline(std::cin, line);) {
        QJsonObject answer;
        try {
            answer = engine.Answer(QJsonDocument::fromJson(QByteArray::fromStdString(line)).object());
        } catch (const std::exception &error) {
            answer = {{u"error"_s, QJsonArray{50000, QString::fromUtf8(error.what())}}};
        }
        std::cout << QJsonDocument(answer).toJson(QJsonDocument::Compact).toStdString() << std::endl;
    }
}
