#include "TypedRequestWindow.h"

#include "platform/messages/Messages.h"
#include "ui_TypedRequestWindow.h"
#include "window/KeyFilters.h"

#include <QKeyEvent>

TypedRequestWindow::TypedRequestWindow(Station &station, const Patient &patient, const Names &names, QWidget *parent)
    : Window(station, parent), m_patient(patient), m_ui(std::make_unique<Ui::TypedRequestWindow>())
{
    m_ui->setupUi(this);
    setWindowTitle(names.caption);
    NamePatient(patient);
    IgnoreApostrophes(this);
    m_ui->lblStat->hide();
    m_ui->cmdOption_0->setText(names.main);
    for (QPushButton *button : {m_ui->cmdOption_0, m_ui->cmdOption_1, m_ui->cmdOption_2})
        button->setObjectName(names.buttons + button->objectName().right(2));
    Grid().SetHintLabel(m_ui->lblMessage);
    Grid().setFocus();

    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] {
        if (Grid().TakeOverTyped())
            Finish();
    });
    On(m_ui->cmdOption_2, &QPushButton::clicked, [this] { Delete(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
}

TypedRequestWindow::~TypedRequestWindow() = default;

EntryGrid &TypedRequestWindow::Grid() const
{
    return *m_ui->mshflexEntry;
}

void TypedRequestWindow::ShowStatOnly()
{
    m_ui->lblStat->show();
}

void TypedRequestWindow::Delete()
{
    if (!m_hasEntries()) {
        Tell(this, u"Row cannot be deleted because there are no entries yet."_s);
    } else if (Ask(this, u"Are you sure to delete the request?"_s)) {
        BringBackReplaced();
        m_remove(Grid().CurrentRow());
    }
    Grid().setFocus();
}

// The first row is emptied and stays
void TypedRequestWindow::RemoveEntryRow()
{
    BringBackReplaced();
    const int row = Grid().CurrentRow();
    (row == 0 ? m_empty : m_remove)(row);
    Grid().MoveToRow(Grid().model()->rowCount() - 1);
    Grid().setFocus();
}

void TypedRequestWindow::keyPressEvent(QKeyEvent *event)
{
    if (event->key() == Qt::Key_F3 && !event->isAutoRepeat())
        Attempt([this] { RemoveEntryRow(); });
    else
        Window::keyPressEvent(event);
}
