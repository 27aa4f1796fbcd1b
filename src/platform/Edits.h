#pragma once

#include "Literals.h"

#include <QLineEdit>

// Turns what is typed or pasted into capitals
class UpperEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit UpperEdit(QWidget *parent = nullptr);
};

// Takes digits only, and one point where "decimals" allows it
class DigitEdit : public QLineEdit
{
    Q_OBJECT
    Q_PROPERTY(bool decimals READ HasDecimals WRITE SetDecimals)

public:
    explicit DigitEdit(QWidget *parent = nullptr);

    bool HasDecimals() const { return m_hasDecimals; }
    void SetDecimals(bool on);

private:
    bool m_hasDecimals = false;
};

// Drops the apostrophe key in every entry field of the window: the hospital's other programs read what is
// stored here, and not all of them are safe with it.
void IgnoreApostrophes(QWidget *window);
