#include "frmSearch.h"

#include "platform/keys/Keys.h"
#include "ui_frmSearch.h"

#include <QKeyEvent>

frmSearch::frmSearch(Station &station, const Subject &subject, const QString &text, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSearch>()), m_subject(subject)
{
    m_ui->setupUi(this);
    setWindowTitle(subject.title);
    m_ui->lblTitle->setText(subject.heading);
    m_ui->lblTitle->setVisible(!subject.heading.isEmpty());
    m_ui->mshResult->SetColumns(subject.columns);
    m_ui->mshResult->SetEmptyText(u"Nothing begins with this text"_s);
    m_ui->mshResult->FollowKeysOf(m_ui->txtSearch);
    m_ui->txtSearch->setText(text);

    On(m_ui->txtSearch, &QLineEdit::textChanged, [this] { Search(); });
    On(m_ui->mshResult, &ListGrid::Chosen, [this](int row) { Select(row); });
    On(m_ui->cmdSelect, &QPushButton::clicked, [this] { Select(m_ui->mshResult->CurrentRow()); });
    SetButtons(m_ui->cmdSelect, m_ui->cmdCancel);
    Attempt([this] { Search(); });
}

frmSearch::~frmSearch() = default;

// Enter in the search box chooses the marked row at once. Where she has neither typed nor marked anything, it closes
// the picker.
void frmSearch::keyPressEvent(QKeyEvent *event)
{
    if (focusWidget() != m_ui->txtSearch || !IsEnter(event->key()))
        Window::keyPressEvent(event);
    else
        IsUntouched() ? reject() : m_ui->cmdSelect->click();
}

bool frmSearch::IsUntouched() const
{
    return m_ui->txtSearch->text().trimmed().isEmpty() && m_ui->mshResult->CurrentRow() < 0;
}

void frmSearch::Search()
{
    const QString text = m_ui->txtSearch->text().trimmed();
    m_ui->mshResult->LoadMatches(text, [&] { return m_subject.search(text); });
}

void frmSearch::Select(int row)
{
    if (row < 0)
        return m_ui->mshResult->RefuseSeveral();
    m_picked = m_ui->mshResult->Record(row);
    accept();
}

std::optional<Row> PickFrom(Station &station, QWidget *parent, const frmSearch::Subject &subject, const QString &text)
{
    frmSearch dialog(station, subject, text, parent);
    dialog.exec();
    return dialog.Picked();
}
