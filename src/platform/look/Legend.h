#pragma once

#include <QColor>
#include <QWidget>

class QBoxLayout;

// One colour or mark of a list, and what it means
struct LegendEntry {
    QString text;
    QColor letters = {};
    QColor background = {};
    QString mark = {};
};

// Explains a list's colours: for each a small sample of how it looks there, and its meaning. The entries stand side
// by side, or below each other with the property "vertical".
class Legend : public QWidget
{
    Q_OBJECT
    Q_PROPERTY(bool vertical READ IsVertical WRITE SetVertical)

public:
    explicit Legend(QWidget *parent = nullptr);

    void Add(const LegendEntry &entry);
    void SetEntries(const QList<LegendEntry> &entries);
    QStringList Texts() const;

    bool IsVertical() const;
    void SetVertical(bool on);

private:
    QBoxLayout *const m_layout;
};
