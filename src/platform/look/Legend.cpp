#include "Legend.h"

#include "Theme.h"
#include "platform/text/Literals.h"

#include <QBoxLayout>
#include <QLabel>
#include <QPainter>

namespace {

constexpr QSize sampleSize(22, 16);

class EntryLabel : public QLabel
{
public:
    EntryLabel(const LegendEntry &entry, QWidget *parent) : QLabel(entry.text, parent), m_entry(entry)
    {
        setContentsMargins(sampleSize.width() + 6, 1, 0, 1);
        SetRole(this, Role::Note);
    }

protected:
    void paintEvent(QPaintEvent *event) override
    {
        QLabel::paintEvent(event);
        QPainter painter(this);
        const QRect sample(QPoint(0, (height() - sampleSize.height()) / 2), sampleSize);
        painter.setPen(Color::Rule);
        painter.setBrush(m_entry.background.isValid() ? m_entry.background : Color::Paper);
        painter.drawRect(sample.adjusted(0, 0, -1, -1));

        const bool hasLetters = m_entry.letters.isValid();
        QFont bold = font();
        bold.setBold(true);
        painter.setFont(bold);
        painter.setPen(hasLetters ? m_entry.letters : Color::Text);
        painter.drawText(sample, Qt::AlignCenter, m_entry.mark.isEmpty() && hasLetters ? u"Aa"_s : m_entry.mark);
    }

private:
    const LegendEntry m_entry;
};

}

Legend::Legend(QWidget *parent) : QWidget(parent), m_layout(new QHBoxLayout(this))
{
    m_layout->setContentsMargins({});
    setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Maximum);
    SetVertical(false);
}

void Legend::Add(const LegendEntry &entry)
{
    m_layout->addWidget(new EntryLabel(entry, this));
}

void Legend::SetEntries(const QList<LegendEntry> &entries)
{
    qDeleteAll(findChildren<QLabel *>());
    for (const LegendEntry &entry : entries)
        Add(entry);
}

QStringList Legend::Texts() const
{
    QStringList texts;
    for (const QLabel *label : findChildren<QLabel *>())
        texts.append(label->text());
    return texts;
}

bool Legend::IsVertical() const
{
    return m_layout->direction() == QBoxLayout::TopToBottom;
}

void Legend::SetVertical(bool on)
{
    m_layout->setDirection(on ? QBoxLayout::TopToBottom : QBoxLayout::LeftToRight);
    m_layout->setSpacing(on ? 2 : 14);
}
