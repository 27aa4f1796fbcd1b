#include "Translator.h"

#include "platform/database/Database.h"

Slots::Slots(const std::vector<SqlType> &placeholders)
    : names{{u"@@rowcount"_s, RowCount}}, types{intType, {SqlType::Decimal, mostDigits}}
{
    types.insert(types.end(), placeholders.begin(), placeholders.end());
}

int Slots::Add(const QString &name, const SqlType &type)
{
    if (names.contains(name.toLower()))
        Reject(u"a second declaration of %1"_s.arg(name));
    types.push_back(type);
    return names[name.toLower()] = int(types.size()) - 1;
}

int Slots::Find(const QString &name) const
{
    const auto found = names.constFind(name.toLower());
    if (found == names.constEnd())
        throw DatabaseError(DatabaseError::Statement, u"The variable %1 was not declared."_s.arg(name));
    return *found;
}

Term Slots::At(int slot) const
{
    return {u'?' + QString::number(slot + 1), types[size_t(slot)]};
}

Translator::Translator(const QString &sql, Slots &slots, Catalogue &catalogue)
    : TokenReader(sql), m_slots(slots), m_catalogue(catalogue)
{
    const int given = int(slots.types.size()) - Slots::FirstPlaceholder;
    if (PlaceholderCount() != given)
        throw DatabaseError(DatabaseError::Statement, u"This statement takes %1 values."_s.arg(PlaceholderCount()));
}
