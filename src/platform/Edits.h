#pragma once

#include "Literals.h"

#include <QLineEdit>
#include <QPlainTextEdit>

// Turns what is typed or pasted into capitals
class UpperEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit UpperEdit(QWidget *parent = nullptr);
};

// Several lines in capitals, no longer than the database has room for
class UpperTextEdit : public QPlainTextEdit
{
    Q_OBJECT
    Q_PROPERTY(int maxLength MEMBER m_maxLength)

public:
    explicit UpperTextEdit(QWidget *parent = nullptr);

protected:
    void keyPressEvent(QKeyEvent *event) override;
    void insertFromMimeData(const QMimeData *source) override;

private:
    int m_maxLength = 100;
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
