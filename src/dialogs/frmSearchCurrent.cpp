#include "frmSearchCurrent.h"

#include "data/Admissions.h"
#include "data/Names.h"
#include "platform/keys/Keys.h"
#include "ui_frmSearchCurrent.h"

#include <QKeyEvent>

frmSearchCurrent::frmSearchCurrent(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSearchCurrent>())
{
    m_ui->setupUi(this);
    m_ui->mshPatients->SetColumns({{u"IDNum", u"Adm. #"_s},
                                   {u"HospNum", u"Hosp. #"_s},
                                   {u"LastName", u"Last name"_s},
                                   {u"FirstName", u"First name"_s},
                                   {u"MiddleName", u"Middle name"_s},
                                   {u"RoomID", u"Room"_s}});
    m_ui->mshPatients->SetNameColumn(u"LastName");
    m_ui->mshPatients->SetEmptyText(u"No patient of this name is in the hospital"_s);
    m_ui->mshPatients->FollowKeysOf(m_ui->txtSearch);
    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { Search(); });
    // Behind a changed name no patient stays marked, so that "Select" first searches that name
    On(m_ui->txtSearch, &QLineEdit::textEdited, [this] { m_ui->mshPatients->SetCurrentRow(-1); });
    On(m_ui->mshPatients, &ListGrid::Chosen, [this](int row) { Select(row); });
    On(m_ui->cmdSelect, &QPushButton::clicked, [this] { Select(m_ui->mshPatients->CurrentRow()); });
    SetButtons(nullptr, m_ui->cmdClose);
    Attempt([this] { Search(); });
}

frmSearchCurrent::~frmSearchCurrent() = default;

void frmSearchCurrent::keyPressEvent(QKeyEvent *event)
{
    if (focusWidget() == m_ui->txtSearch && IsEnter(event->key()))
        m_ui->cmdSelect->click();
    else
        Window::keyPressEvent(event);
}

void frmSearchCurrent::Search()
{
    const QString name = m_ui->txtSearch->text();
    m_ui->mshPatients->LoadMatches(name, [&] { return FindCurrentPatients(m_station, name); });
}

void frmSearchCurrent::Select(int row)
{
    m_ui->mshPatients->RefuseSeveral();
    if (row < 0)
        return Search();
    const Row patient = m_ui->mshPatients->Record(row);
    m_picked = PickedPatient{patient.Trimmed(u"IDNum"), patient.Trimmed(u"HospNum"), FullName(patient)};
    accept();
}
