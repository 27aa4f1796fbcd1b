#pragma once

#include <QLabel>

// A stored value on one line. It asks for the room it needs; where there is less it ends in "...", and the pointer
// shows all of it. With the size policy Minimum it is never shortened.
class ElidedLabel : public QLabel
{
    Q_OBJECT

public:
    explicit ElidedLabel(QWidget *parent = nullptr);

    bool IsShortened() const;

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    bool event(QEvent *event) override;
    void paintEvent(QPaintEvent *event) override;

private:
    QString Line() const;
};
