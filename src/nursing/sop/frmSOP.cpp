#include "frmSOP.h"

#include "StandardProcedures.h"
#include "frmSOPDetails.h"
#include "ui_frmSOP.h"

#include <QKeyEvent>

frmSOP::frmSOP(Station &station, QWidget *parent) : Window(station, parent), m_ui(std::make_unique<Ui::frmSOP>())
{
    m_ui->setupUi(this);
    m_ui->grid1->SetColumns({{u"SOPTitle", u"SOP Title"_s, ColumnStyle::Rest}, {u"SOPCode", u"SOP Code"_s}});
    m_ui->grid1->SetStartRow(ListGrid::StartRow::Last);
    m_ui->grid1->SetEmptyText(u"No procedure was found"_s);
    On(m_ui->txtSearch, &QLineEdit::textChanged, [this] { Load(); });
    On(m_ui->grid1, &ListGrid::Chosen, [this] { OpenDetails(); });
    On(m_ui->cmdSelect, &QPushButton::clicked, [this] { OpenDetails(); });
    SetButtons(m_ui->cmdSelect, m_ui->cmdClose);
    Load();
}

frmSOP::~frmSOP() = default;

void frmSOP::Load()
{
    m_ui->grid1->Load([this] { return FindStandardProcedures(m_station, m_ui->txtSearch->text()); });
}

void frmSOP::OpenDetails()
{
    if (const auto procedure = m_ui->grid1->Selected())
        OpenWindow<frmSOPDetails>(*procedure);
}

void frmSOP::keyPressEvent(QKeyEvent *event)
{
    if (event->key() != Qt::Key_Down || focusWidget() != m_ui->txtSearch || m_ui->grid1->Count() == 0)
        return Window::keyPressEvent(event);
    m_ui->grid1->setFocus();
    m_ui->grid1->SetCurrentRow(0);
}
