#include "PrecautionSigns.h"

#include "nursing/Precautions.h"
#include "nursing/frmPrecautions.h"
#include "platform/look/Theme.h"

#include <QLabel>
#include <QPushButton>
#include <QVBoxLayout>

namespace {

const Precaution noCategory{u"New Precautions"_s, Color::Paper};

}

PrecautionSigns::PrecautionSigns(Station &station, QWidget *parent)
    : Guarded<QWidget>(station, parent), m_note(new QPushButton(u"Precautions"_s, this)),
      m_category(new QLabel(noCategory.name, this)),
      m_alert(m_note, {QColor(255, 255, 192), QColor(255, 255, 128), QColor(255, 225, 64), QColor(255, 255, 128)}, 300)
{
    m_note->setObjectName(u"cmdPrecautions"_s);
    SetRole(m_note, Role::Menu);
    m_note->setVisible(station.settings.ShowPrecautions);
    m_category->setObjectName(u"cmdNewPrecautions"_s);
    m_category->setAlignment(Qt::AlignCenter);
    m_category->setWordWrap(true);
    // The menu below must not move when another station changes the category; a hospital's own names are longer
    const int lines = station.settings.UseBuildPrecaution ? 3 : 2;
    m_category->setMinimumSize(140, lines * fontMetrics().height() + 10);
    ShowAsSign(m_category, noCategory.color);
    m_category->setVisible(station.settings.EnableNewPrecaution);
    auto *layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(2);
    layout->addWidget(m_category);
    layout->addWidget(m_note);

    On(m_note, &QPushButton::clicked, [this] { OpenWindow<frmPrecautions>(m_patient); });
}

void PrecautionSigns::ShowNote()
{
    if (m_station.settings.ShowPrecautions)
        m_alert.SetOn(!GetPrecautions(m_station, m_patient).trimmed().isEmpty());
}

void PrecautionSigns::ShowCategory()
{
    const Precaution shown = FindPrecaution(m_station, m_patient.admission).value_or(noCategory);
    m_category->setText(shown.name);
    ShowAsSign(m_category, shown.color);
}
