#pragma once

#include <QPointer>
#include <QWidget>

class QLabel;

// Lies over a window while nobody knows whether its last save has arrived. The window under it can be read, but not
// worked in. Posting shows it and takes it away.
class DoubtNotice : public QWidget
{
    Q_OBJECT

public:
    explicit DoubtNotice(QWidget *window);

    void ShowStillUnknown();

    // Lets the nurse work in the window again, and deletes this notice
    void Lift();

Q_SIGNALS:
    void CheckWanted();    // the nurse has pressed "Check again"

protected:
    bool event(QEvent *event) override;
    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    QWidget *MakePanel();

    QList<QPointer<QWidget>> m_disabled;
    const QPointer<QWidget> m_focused;    // before the notice came
    QLabel *m_stillUnknown = nullptr;
};
