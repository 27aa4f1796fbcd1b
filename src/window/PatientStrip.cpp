#include "PatientStrip.h"

#include "data/Patient.h"
#include "platform/look/Theme.h"
#include "platform/text/Formats.h"

#include <QLabel>
#include <QVBoxLayout>

namespace {

QString Fact(const QString &label, const QString &value)
{
    return u"<span style='color: %1'>%2</span>&nbsp;&nbsp;<b>%3</b>"_s.arg(
        Color::Muted.name(), label, value.trimmed().isEmpty() ? u"-"_s : value.toHtmlEscaped());
}

}

PatientStrip::PatientStrip(QWidget *parent) : QFrame(parent), m_name(new QLabel(this)), m_facts(new QLabel(this))
{
    setObjectName(u"fraPatientStrip"_s);
    m_name->setObjectName(u"lblStripName"_s);
    m_facts->setObjectName(u"lblStripFacts"_s);
    m_facts->setTextFormat(Qt::RichText);
    setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);

    auto *lines = new QVBoxLayout(this);
    lines->setContentsMargins(12, 7, 12, 7);
    lines->setSpacing(2);
    lines->addWidget(m_name);
    lines->addWidget(m_facts);
}

void PatientStrip::SetPatient(const Patient &patient)
{
    m_name->setText(patient.name);
    m_facts->setText(QStringList{Fact(u"Birth Date"_s, DateText(patient.birthDate)), Fact(u"Sex"_s, patient.sex),
                                 Fact(u"Adm. No."_s, patient.admission), Fact(u"Room"_s, patient.room)}
                         .join(u"&nbsp;"_s.repeated(6)));
}
