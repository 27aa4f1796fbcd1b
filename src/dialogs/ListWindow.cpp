#include "ListWindow.h"

#include "ui_ListWindow.h"

#include <QScreen>

ListWindow::ListWindow(Station &station, QWidget *parent, const QString &caption, const QString &emptyText)
    : Window(station, parent), m_ui(std::make_unique<Ui::ListWindow>())
{
    m_ui->setupUi(this);
    setWindowTitle(caption);
    m_ui->grdList->SetEmptyText(emptyText);
    m_ui->lblNote->hide();
    On(m_ui->cmdRefresh, &QPushButton::clicked, [this] { Load(); });
    SetButtons(nullptr, m_ui->cmdClose);
    m_ui->grdList->setFocus();
}

ListWindow::~ListWindow() = default;

ListGrid &ListWindow::List() const
{
    return *m_ui->grdList;
}

void ListWindow::Paint(int, const Row &) { }

void ListWindow::Load()
{
    List().Load([this] { return Read(); });
    for (int row = 0; row < List().Count(); ++row)
        Paint(row, List().Record(row));
    if (!isVisible())
        WidenForList();
}

void ListWindow::WidenForList()
{
    const QMargins margins = layout()->contentsMargins();
    const int wanted = List().WantedWidth() + margins.left() + margins.right();
    resize(qMax(width(), qMin(wanted, screen()->availableGeometry().width() * 49 / 50)), height());
}

std::optional<Row> ListWindow::Selected() const
{
    return List().Selected();
}

void ListWindow::SetNote(const QString &text)
{
    m_ui->lblNote->setText(text);
    m_ui->lblNote->setVisible(!text.isEmpty());
}

void ListWindow::AddLegend(const QString &text, const QColor &color)
{
    m_ui->fraLegend->Add({.text = text, .background = color});
}

QPushButton *ListWindow::AddButton(const QString &name, const QString &caption, std::function<void()> action)
{
    auto *button = new QPushButton(caption, this);
    button->setObjectName(name);
    const int actions = m_ui->layActions->count();
    if (actions == 0)
        SetMainButton(button);
    setTabOrder(actions == 0 ? m_ui->grdList : m_ui->layActions->itemAt(actions - 1)->widget(), button);
    m_ui->layActions->addWidget(button);
    On(button, &QPushButton::clicked, std::move(action));
    return button;
}

void ListWindow::AddRowButton(const QString &name, const QString &caption, std::function<void(const Row &)> action)
{
    QPushButton *button = AddButton(name, caption, [this, action] { action(Selected().value()); });
    On(&List(), &ListGrid::CurrentChanged, [this, button](int row) {
        if (row < 0 && focusWidget() == button)
            List().setFocus();    // where she types the next name; Qt would put it on the Refresh button
        button->setEnabled(row >= 0);
    });
}
