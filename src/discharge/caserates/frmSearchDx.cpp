#include "frmSearchDx.h"

#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "ui_frmSearchDx.h"

#include <QAbstractItemView>
#include <QKeyEvent>

frmSearchDx::frmSearchDx(Station &station, const DoctorRoles &roles, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSearchDx>()), m_roles(roles)
{
    m_ui->setupUi(this);
    m_ui->grdDispWindow->SetColumns({{DoctorByRole::Name, u"Doctor Name"_s, ColumnStyle::Rest},
                                     {DoctorByRole::Code, u"Code"_s},
                                     {DoctorByRole::Role, u"Role"_s}});
    m_ui->grdDispWindow->SetEmptyText(u"No doctor was found"_s);
    for (const DoctorRole &role : roles.Active())
        m_ui->cboRoles->addItem(role.name);
    m_ui->cboRoles->setCurrentIndex(-1);
    m_ui->grdDispWindow->FollowKeysOf(m_ui->txtSearchStr);
    m_ui->txtSearchStr->installEventFilter(this);
    m_ui->cboRoles->view()->installEventFilter(this);
    m_ui->txtSearchStr->setFocus();

    On(m_ui->chkFilter, &QCheckBox::toggled, [this](bool on) { FilterByRole(on); });
    On(m_ui->cboRoles, &QComboBox::activated, [this] { PickRole(); });
    On(m_ui->txtSearchStr, &QLineEdit::textEdited, [this] {
        if (m_ui->chkAutoSearch->isChecked())
            SearchDoctors();
        else
            m_ui->grdDispWindow->SetCurrentRow(-1);    // so that Select searches, and takes no doctor found before
    });
    On(m_ui->grdDispWindow, &ListGrid::Picked, [this] { ShowRowInSearchBox(); });
    On(m_ui->grdDispWindow, &ListGrid::Chosen, [this] { Select(); });
    On(m_ui->cmdSelect, &QPushButton::clicked, [this] { Select(); });
    SetButtons(m_ui->cmdSelect, m_ui->cmdCancel);
    Attempt([this] { SearchDoctors(); });
}

frmSearchDx::~frmSearchDx() = default;

void frmSearchDx::SearchDoctors()
{
    const QString text = m_ui->txtSearchStr->text();
    m_ui->lblTotal->setNum(0);
    m_ui->grdDispWindow->LoadMatches(text,
                                     [&] { return FindDoctorsByRole(m_station, m_ui->cboRoles->currentText(), text); });
    m_ui->lblTotal->setNum(m_ui->grdDispWindow->Count());
}

void frmSearchDx::FilterByRole(bool on)
{
    m_ui->txtSearchStr->clear();
    m_ui->cboRoles->setCurrentIndex(-1);
    m_ui->cboRoles->setEnabled(on);
    ShowRoleColor();
    if (!on)
        SearchDoctors();
}

void frmSearchDx::PickRole()
{
    m_ui->txtSearchStr->clear();
    ShowRoleColor();
    SearchDoctors();
}

void frmSearchDx::ShowRoleColor()
{
    const QColor color = m_roles.Named(m_ui->cboRoles->currentText()).color;
    QPalette colors = m_ui->cboRoles->palette();
    colors.setColor(QPalette::ButtonText, color.isValid() ? color : Color::Text);
    m_ui->cboRoles->setPalette(colors);
}

void frmSearchDx::ShowRowInSearchBox()
{
    if (const auto doctor = m_ui->grdDispWindow->Selected())
        m_ui->txtSearchStr->setText(doctor->Trimmed(DoctorByRole::Name));
}

bool frmSearchDx::eventFilter(QObject *control, QEvent *event)
{
    if (control == m_ui->cboRoles->view()) {
        if (event->type() == QEvent::Hide)
            m_ui->txtSearchStr->setFocus();    // a role was chosen from the open list, and she types the name next
        return false;
    }
    return (event->type() == QEvent::KeyPress && HandleSearchKey(static_cast<QKeyEvent *>(event)->key()))
        || Window::eventFilter(control, event);
}

// In the search box Enter selects. Backspace marks the name that a row has put there, since a part of it finds nobody.
bool frmSearchDx::HandleSearchKey(int key)
{
    QLineEdit &box = *m_ui->txtSearchStr;
    const auto doctor = m_ui->grdDispWindow->Selected();
    const bool isOfRow = doctor && box.text() == doctor->Trimmed(DoctorByRole::Name);
    if (IsEnter(key))
        m_ui->cmdSelect->click();
    else if (key == Qt::Key_Backspace && isOfRow && !box.hasSelectedText())
        box.selectAll();
    else
        return false;
    return true;
}

void frmSearchDx::Select()
{
    m_ui->grdDispWindow->RefuseSeveral();
    const auto doctor = m_ui->grdDispWindow->Selected();
    if (!doctor)
        return SearchDoctors();
    if (!doctor->Trimmed(DoctorByRole::Code).isEmpty())
        m_chosen = {doctor->Trimmed(DoctorByRole::Code), doctor->Trimmed(DoctorByRole::Role)};
    accept();
}
