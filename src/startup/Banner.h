#pragma once

#include <QFrame>

// The program's sign and name in white on its colour: the splash, and the head of login and lock
class Banner : public QFrame
{
    Q_OBJECT

public:
    explicit Banner(const QString &subtitle, QWidget *parent = nullptr);
};
