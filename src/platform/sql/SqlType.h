#pragma once

#include <QString>

class TokenReader;

// The type of a column, a variable or an expression. It is known before a statement runs, as on a server.
struct SqlType {
    // Where two meet, the earlier one is converted to the later. Null is the bare NULL, which fits everywhere.
    enum Kind { Null, Binary, Text, Bit, Int, Money, Decimal, Float, Date, Condition };

    Kind kind = Null;
    int size = 0;    // digits of a number; characters of a text, 0 for any number of them
    int scale = 0;
    bool isPadded = false;    // char, not varchar

    bool IsText() const { return kind == Text || kind == Binary; }
    bool IsNumber() const { return kind >= Bit && kind <= Float; }
    bool IsExactFraction() const { return kind == Money || kind == Decimal; }
    QString Name() const;

    // As one number, in which a statement hands it to our functions
    qint64 Code() const { return kind | isPadded << 4 | scale << 8 | qint64(size) << 16; }
    static SqlType FromCode(qint64 code);

    bool operator==(const SqlType &) const = default;
};

inline constexpr SqlType textType{SqlType::Text};
inline constexpr SqlType bitType{SqlType::Bit, 1};
inline constexpr SqlType intType{SqlType::Int, 10};
inline constexpr SqlType bigintType{SqlType::Int, 19};
inline constexpr SqlType moneyType{SqlType::Money, 19, 4};
inline constexpr SqlType floatType{SqlType::Float};
inline constexpr SqlType dateType{SqlType::Date};
inline constexpr SqlType conditionType{SqlType::Condition};
inline constexpr int mostDigits = 38;

// A varchar without a size holds one character where it is declared, and 30 in a conversion
SqlType ReadType(TokenReader &text, int unsaidSize = 1);

// The type that holds the values of both
SqlType Common(const SqlType &a, const SqlType &b);
