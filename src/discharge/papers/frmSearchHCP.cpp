#include "frmSearchHCP.h"

#include "ui_frmSearchHCP.h"

frmSearchHCP::frmSearchHCP(Station &station, const QString &text, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSearchHCP>())
{
    m_ui->setupUi(this);
    m_ui->txtSearchStr->setText(text);
    ListGrid *list = m_ui->MSHFlexBuild;
    list->SetColumns({{u"Description", {}, ColumnStyle::Rest}, {u"Status"}});
    list->SetEmptyText(u"No template begins with this text"_s);
    if (text.trimmed().isEmpty())
        list->SetStartRow(ListGrid::StartRow::None);    // a second Enter must not take the first of all templates
    On(list, &ListGrid::Chosen, [this, list](int row) {
        m_picked = ReadCareTemplate(m_station, list->Record(row));
        accept();
    });
    SetButtons(nullptr, m_ui->cmdCancel);
    list->Load([&] { return FindActiveCareTemplates(station, text); });
    m_ui->lblCount->setNum(list->Count());
    list->setFocus();
}

frmSearchHCP::~frmSearchHCP() = default;

std::optional<CareTemplate> PickCareTemplate(Station &station, QWidget *parent, const QString &text)
{
    frmSearchHCP search(station, text, parent);
    search.exec();
    return search.Picked();
}
