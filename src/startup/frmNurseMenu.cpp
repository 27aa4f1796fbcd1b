#include "frmNurseMenu.h"

#include "StationList.h"
#include "ui_frmNurseMenu.h"

frmNurseMenu::frmNurseMenu(Station &station) : Window(station, nullptr), m_ui(std::make_unique<Ui::frmNurseMenu>())
{
    m_ui->setupUi(this);
    m_ui->mshStations->SetColumns({{u"StationID", u"Station"_s}, {u"Station", u"Name"_s, ColumnStyle::Rest}});
    m_ui->mshStations->SetEmptyText(u"You are not assigned to a nurse station"_s);
    m_ui->mshStations->Load([&station] { return StationsOfUser(station); });

    On(m_ui->mshStations, &ListGrid::Chosen, [this](int row) { OpenStation(row); });
    On(m_ui->cmdOpen, &QPushButton::clicked, [this] { OpenStation(m_ui->mshStations->CurrentRow()); });
    SetButtons(m_ui->cmdOpen, m_ui->cmdClose);
}

frmNurseMenu::~frmNurseMenu() = default;

void frmNurseMenu::OpenStation(int row)
{
    if (row < 0)
        return;
    m_station.id = m_ui->mshStations->Record(row).Trimmed(u"StationID");
    m_station.name = m_ui->mshStations->Record(row).Trimmed(u"Station");
    m_station.isPreset = false;
    accept();
}
