#include "EntryWindow.h"

#include "platform/database/Database.h"
#include "ui_EntryWindow.h"

#include <QGroupBox>
#include <QKeyEvent>

EntryWindow::EntryWindow(Station &station, const Patient &patient, const EntryProfile &profile, bool isAllStat,
                         QWidget *parent)
    : Window(station, parent), m_patient(patient), m_ui(std::make_unique<Ui::EntryWindow>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->Label1->hide();
    m_ui->mshflexEntry->SetHintLabel(m_ui->lblMessage);
    m_entry.emplace(station, patient, profile, isAllStat, m_ui->mshflexEntry);
    if (!profile.texts.openingHint.isEmpty())
        m_ui->lblMessage->setText(profile.texts.openingHint);
    On(m_ui->cmdMedOption_0, &QPushButton::clicked, [this] { TrySave(); });
    On(m_ui->cmdMedOption_2, &QPushButton::clicked, [this] { m_entry->DeleteEntryRow(); });
    SetButtons(m_ui->cmdMedOption_0, m_ui->cmdMedOption_1);
    m_ui->mshflexEntry->setFocus();
}

EntryWindow::~EntryWindow() = default;

void EntryWindow::SetSaveCaption(const QString &caption)
{
    m_ui->cmdMedOption_0->setText(caption);
}

void EntryWindow::SetNote(const QString &text)
{
    m_ui->Label1->setText(text);
    m_ui->Label1->show();
}

void EntryWindow::FrameHint(const QString &title)
{
    auto *frame = new QGroupBox(title, this);
    delete m_ui->layEntry->replaceWidget(m_ui->lblMessage, frame);
    (new QVBoxLayout(frame))->addWidget(m_ui->lblMessage);
}

QWidget *EntryWindow::AddPanel()
{
    auto *panel = new QWidget(this);
    m_ui->layEntry->insertWidget(0, panel);
    return panel;
}

QPushButton *EntryWindow::AddButton(const QString &name, const QString &caption, std::function<void()> action)
{
    auto *button = new QPushButton(caption, this);
    button->setObjectName(name);
    m_ui->layButtons->insertWidget(1, button);
    On(button, &QPushButton::clicked, std::move(action));
    return button;
}

void EntryWindow::TrySave()
{
    try {
        if (m_ui->mshflexEntry->TakeOverTyped())
            Save();
    } catch (const DatabaseError &error) {
        ReportError(m_station, this, error, m_entry->Profile().texts.saveFailed);
    }
}

void EntryWindow::keyPressEvent(QKeyEvent *event)
{
    if (event->key() != Qt::Key_F3)
        return Window::keyPressEvent(event);
    if (event->isAutoRepeat() || m_posting.IsInDoubt())
        return;
    if (m_entry->Profile().removesAtOnce)
        m_entry->RemoveEntryRow();
    else
        m_entry->DeleteEntryRow();
}
