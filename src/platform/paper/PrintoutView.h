#pragma once

#include <QAbstractScrollArea>

class Printout;
struct GroupHeading;

// The pages one under the other, as wide as the window. Only those in sight are drawn, so a long list opens at once.
class PrintoutView : public QAbstractScrollArea
{
public:
    PrintoutView(const Printout &printout, QWidget *parent);

    void GoTo(const GroupHeading &heading);

protected:
    void paintEvent(QPaintEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;

private:
    qreal Zoom() const;
    int PageStep() const;

    const Printout &m_printout;
};
