#include "frmHtWt.h"

#include "components/PatientSearch.h"
#include "nursing/HeightWeight.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmHtWt.h"
#include "window/RecordEdit.h"

frmHtWt::frmHtWt(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmHtWt>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    On(m_ui->cmdOption_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption_0, m_ui->cmdOption_1);
    ExpectEnter(m_ui->cmdOption_0, &WeightBox());    // she may have come to the button by one Tab too many
    HeightBox().setFocus();
    Load();
}

frmHtWt::~frmHtWt() = default;

NumberEdit &frmHtWt::HeightBox() const
{
    return *m_ui->txtHeight_1;
}

NumberEdit &frmHtWt::WeightBox() const
{
    return *m_ui->txtHeight_0;
}

// As they are stored now: the chart may have been open for hours
void frmHtWt::Load()
{
    m_patient = RequirePatient(m_station, m_patient.admission);
    HeightBox().setText(m_patient.height);
    WeightBox().setText(m_patient.weight);
}

// Asks when the height and the weight are probably exchanged, since doses go by the weight, or when a point stands in
// the wrong place: the body mass index is then one that hardly anybody has. A height below 10 is one in feet, and
// right, except for a small child, whose weight it is. A height below 100 that stands alone is also a weight: only a
// small child is so short, and he is always weighed.
bool frmHtWt::ConfirmIfExchanged()
{
    const double height = HeightBox().Number().value_or(0), weight = WeightBox().Number().value_or(0);
    constexpr int lowestIndex = 5, highestIndex = 60, lowestHeightAlone = 100;
    const double index = weight * 100 * 100 / (height * height);
    const bool isSmallChild = m_patient.birthDate.addYears(3) > m_station.database.Now().date();
    const bool isLikely = height == 0 || (height < 10 && !isSmallChild) || (weight == 0 && height >= lowestHeightAlone)
        || (index >= lowestIndex && index <= highestIndex);
    if (isLikely
        || Ask(this, u"The height is %1 cm, and the weight %2 kg. Is that correct?"_s.arg(height).arg(weight),
               Answer::No))
        return true;
    HeightBox().setFocus();
    HeightBox().selectAll();
    return false;
}

void frmHtWt::Save()
{
    const QString height = HeightBox().Entered(), weight = WeightBox().Entered();
    if (!ConfirmIfExchanged())
        return;
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    Patient entered = m_patient;
    entered.height = height;
    entered.weight = weight;
    const RecordEdit<Patient> edit{.admission = m_patient.admission,
                                   .fields
                                   = {Field(u"Height"_s, &Patient::height), Field(u"Weight"_s, &Patient::weight)},
                                   .loaded = m_patient,
                                   .entered = entered,
                                   .read = [this] { return RequirePatient(m_station, m_patient.admission); }};
    SaveRecord(
        m_station, this, edit,
        [&](const Patient &patient, const Patient &present) {
            SaveHeightWeight(m_station, patient, present, user->id);
        },
        [this] {
            Tell(this, u"Height and Weight was succesfully updated."_s);
            accept();
        });
}
