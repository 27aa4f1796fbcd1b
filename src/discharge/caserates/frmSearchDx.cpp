#include "frmSearchDx.h"

#include "platform/Keys.h"
#include "platform/Theme.h"
#include "ui_frmSearchDx.h"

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
    m_ui->txtSearchStr->installEventFilter(this);
    m_ui->grdDispWindow->installEventFilter(this);
    m_ui->txtSearchStr->setFocus();

    On(m_ui->chkFilter, &QCheckBox::toggled, [this](bool on) { Filter(on); });
    On(m_ui->cboRoles, &QComboBox::activated, [this] { PickRole(); });
    On(m_ui->txtSearchStr, &QLineEdit::textEdited, [this] {
        if (m_ui->chkAutoSearch->isChecked())
            SearchDoctors();
        else
            m_ui->grdDispWindow->SetCurrentRow(-1);    // until the name is searched, which Select does too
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
    m_ui->lblTotal->setNum(0);
    m_ui->grdDispWindow->Load(
        [this] { return FindDoctorsByRole(m_station, m_ui->cboRoles->currentText(), m_ui->txtSearchStr->text()); });
    m_ui->lblTotal->setNum(m_ui->grdDispWindow->Count());
}

void frmSearchDx::Filter(bool on)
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
    m_ui->txtSearchStr->setFocus();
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
    return (event->type() == QEvent::KeyPress && HandleKey(control, static_cast<QKeyEvent *>(event)->key()))
        || Window::eventFilter(control, event);
}

bool frmSearchDx::HandleKey(QObject *control, int key)
{
    const bool isInBox = control == m_ui->txtSearchStr;
    if (isInBox && IsEnter(key)) {
        Attempt([this] { SearchDoctors(); });
    } else if (isInBox && key == Qt::Key_Down && m_ui->grdDispWindow->Count() > 0) {
        ShowRowInSearchBox();
        m_ui->grdDispWindow->setFocus();
    } else if (!isInBox && key == Qt::Key_Backspace) {
        m_ui->txtSearchStr->setFocus();
        m_ui->txtSearchStr->selectAll();
    } else {
        return false;
    }
    return true;
}

void frmSearchDx::Select()
{
    const auto doctor = m_ui->grdDispWindow->Selected();
    if (!doctor)
        return SearchDoctors();
    if (!doctor->Trimmed(DoctorByRole::Code).isEmpty())
        m_chosen = {doctor->Trimmed(DoctorByRole::Code), doctor->Trimmed(DoctorByRole::Role)};
    accept();
}
