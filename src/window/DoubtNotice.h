#pragma once

#include <QPointer>
#include <QWidget>

class QLabel;

// Lies over a window whose last save may or may not have arrived. What is under it can be read but not touched.
class DoubtNotice : public QWidget
{
    Q_OBJECT

public:
    explicit DoubtNotice(QWidget *window);

    void ShowStillUnknown();

    // Gives the window back as it was, and goes
    void Lift();

Q_SIGNALS:
    void CheckWanted();

protected:
    bool event(QEvent *event) override;
    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    QWidget *MakePanel();

    QList<QPointer<QWidget>> m_disabled;
    const QPointer<QWidget> m_focused;
    QLabel *m_stillUnknown = nullptr;
};
