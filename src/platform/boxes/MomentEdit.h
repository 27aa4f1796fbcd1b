#pragma once

#include "CheckedEntry.h"

#include <QDateTimeEdit>

// A box for a date or a time. What is typed is taken whole, in whatever part of the box the nurse began, and read when
// she leaves it, presses Enter or saves. What is no date or time is never changed into one: reading the box throws a
// RefusedEntry. One or two digits alone change the part where the cursor is, such as the month; so do Up and Down. Left
// and Right go to another part.
class MomentEdit : public QDateTimeEdit, public CheckedEntry
{
    Q_OBJECT

public:
    // Something was typed and is not read yet
    bool HasTyped() const;
    void CheckEntry() override;

    // Shows the text as if the nurse had typed it. Where it is empty or incomplete, the box is refused until she has
    // entered a date or a time.
    void ShowUnread(const QString &typed);

    void stepBy(int steps) override;
    QSize sizeHint() const override;

Q_SIGNALS:
    // What was typed has been read, even if it is what the box had shown before
    void Entered();

protected:
    MomentEdit(const QVariant &start, QMetaType::Type type, QWidget *parent);

    // Sets the value, or throws through Refuse
    virtual void Read(const QString &typed) = 0;
    [[noreturn]] void Refuse(const QString &text);

    bool TryRead();
    void ForgetTyped();
    bool IsPartTyped() const { return m_partSize > 0; }    // and no whole date or time
    bool IsFirstPartTyped() const { return IsPartTyped() && m_before.isEmpty(); }
    const QString &AfterPart() const { return m_after; }
    bool IsGoingOn() const { return m_isGoingOn; }
    bool IsPartChosen() const { return m_isPartChosen; }

    bool eventFilter(QObject *watched, QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void focusInEvent(QFocusEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void showEvent(QShowEvent *event) override;
    bool focusNextPrevChild(bool next) override;

private:
    void SetTyped(bool hasTyped);
    void SelectPart(int index);
    void MarkClicked(const QPoint &place);
    void BeginPart();
    void EndPartIfTooLong();

    // While only a part is typed, such as the month: how many digits it has room for, and the text around it
    qsizetype m_partSize = 0;
    QString m_before, m_after;
    bool m_isGoingOn = false;         // an arrow key leads from the part that was typed to the next one
    bool m_isPartChosen = false;      // by a click or an arrow key, since the keys came into the box
    bool m_wantsAllDigits = false;    // one digit alone is refused: it may have been meant to replace only the last one
};
