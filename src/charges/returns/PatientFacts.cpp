#include "PatientFacts.h"

#include "data/Patient.h"
#include "data/RoomStation.h"
#include "platform/look/Theme.h"

#include <QGridLayout>
#include <QLabel>

PatientFacts::PatientFacts(QWidget *parent) : QGroupBox(u"Patient Information"_s, parent)
{
    constexpr int perRow = 4;
    const QList<std::pair<QString, int>> captionsAndLabels{
        {u"Admission No."_s, 9}, {u"Name"_s, 2},   {u"Station"_s, 1},  {u"Age"_s, 7},
        {u"Hospital No."_s, 0},  {u"Doctor"_s, 3}, {u"Room No."_s, 4}, {u"Sex"_s, 8}};
    auto *grid = new QGridLayout(this);
    for (const auto &[caption, label] : captionsAndLabels) {
        const int row = int(m_values.size()) / perRow;
        const int column = int(m_values.size()) % perRow * 2;
        m_captions.append(new QLabel(caption));
        m_values.append(new QLabel);
        m_values.last()->setObjectName(u"lblPatInfo_%1"_s.arg(label));
        SetRole(m_captions.last(), Role::Caption);
        SetRole(m_values.last(), Role::Value);
        grid->addWidget(m_captions.last(), row, column);
        grid->addWidget(m_values.last(), row, column + 1);
        grid->setColumnStretch(column + 1, 1);
    }
}

void PatientFacts::Show(Station &station, const Patient &patient)
{
    const QString room
        = patient.accommodation.isEmpty() ? patient.room : patient.room + u" - "_s + patient.accommodation;
    // In the order of the captions
    const QStringList values{patient.admission,
                             patient.name,
                             StationLabel(station, patient.stationId),
                             patient.age,
                             patient.hospitalNumber,
                             patient.attendingDoctor1.CompleteName,
                             room,
                             patient.sex.left(1)};
    for (int fact = 0; fact < values.size(); ++fact)
        m_values[fact]->setText(values[fact]);
}

void PatientFacts::SetNumberCaption(const QString &caption)
{
    m_captions.first()->setText(caption);
}
