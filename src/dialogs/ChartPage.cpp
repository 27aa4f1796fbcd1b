#include "ChartPage.h"

ChartPage::ChartPage(Station &station, const Patient &patient, Mode mode, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_patient(patient), m_mode(mode)
{
}
