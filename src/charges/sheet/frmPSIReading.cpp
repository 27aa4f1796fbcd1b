#include "frmPSIReading.h"

#include "OxygenReadings.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "ui_frmPSIReading.h"

#include <QKeyEvent>

// True names for controls that are named as labels
struct frmPSIReading::Controls : Ui::frmPSIReading {
    QPushButton *&close = lblExit_0;
    QPushButton *&save = lblExit_1;
};

frmPSIReading::frmPSIReading(Station &station, const Patient &patient, const NamedCode &item, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Controls>()), m_item(item.code)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->lblCode->setText(item.code);
    m_ui->lblDescription->setText(item.name);
    for (NumberEdit *box : {m_ui->txtInitial, m_ui->txtLast})
        On(box, &QLineEdit::textChanged, [this] { m_ui->lblConsumed->clear(); });
    On(m_ui->txtTank, &QLineEdit::textChanged, [this] { LockReadings(); });
    On(m_ui->save, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->save, m_ui->close);
    LockReadings();
}

frmPSIReading::~frmPSIReading() = default;

OxygenReading frmPSIReading::Typed() const
{
    return {.tank = m_ui->txtTank->Entered(),
            .initial = m_ui->txtInitial->Number().value_or(0),
            .last = m_ui->txtLast->Number().value_or(0),
            .lastUse = m_lastUse};
}

// Readings belong to the tank that was looked up, and to no other
void frmPSIReading::LockReadings()
{
    for (NumberEdit *box : {m_ui->txtInitial, m_ui->txtLast}) {
        box->clear();
        box->setEnabled(false);
    }
}

void frmPSIReading::keyPressEvent(QKeyEvent *event)
{
    const bool isEnter = IsEnter(event->key());
    if (isEnter && focusWidget() == m_ui->txtTank)
        Attempt([this] { LoadTankReading(); });
    else if (isEnter && focusWidget() == m_ui->txtInitial)
        Attempt([this] { AcceptInitialReading(); });
    else if (isEnter && focusWidget() == m_ui->txtLast)
        Attempt([this] { AcceptLastReading(); });
    else
        Window::keyPressEvent(event);
}

void frmPSIReading::LoadTankReading()
{
    LockReadings();
    if (Typed().tank.isEmpty())
        return Tell(this, u"Please enter Tank #."_s);
    const auto record = LastTankReading(m_station, m_item, Typed().tank);
    m_lastUse = record ? record->moment : QDateTime();
    if (record && IsReadingRevoked(m_station, *record))    // it may have been mistyped, and she corrects it here
        return OpenReadings(PlainNumber(record->reading.last));
    if (record && record->reading.last <= 0 && m_station.settings.IsSite(Site::GUX)) {
        m_ui->txtTank->clear();
        return Tell(this, u"This Tank # is already consumed. Please enter a new Tank #."_s);
    }
    if (!record || !record->IsInUse())
        return OpenReadings({});
    if (record->item != m_item)
        return Tell(this,
                    u"This tank number is for %1. Please make sure the right tank is entered and the corresponding "
                    "measurement is correct."_s.arg(record->itemName));
    m_ui->txtTank->setText(record->reading.tank);
    m_ui->txtInitial->setText(PlainNumber(record->reading.last));
    m_ui->txtLast->setEnabled(true);
    m_ui->txtLast->setFocus();
}

void frmPSIReading::OpenReadings(const QString &initial)
{
    m_ui->txtInitial->setEnabled(true);
    m_ui->txtLast->setEnabled(true);
    m_ui->txtInitial->setText(initial);
    m_ui->txtInitial->setFocus();
    m_ui->txtInitial->selectAll();
}

void frmPSIReading::AcceptInitialReading()
{
    const OxygenReading typed = Typed();
    if (typed.initial <= 0)
        Refuse(m_ui->txtInitial, u"INVALID Initial Reading. It should be > 0"_s);
    if (typed.last > typed.initial)
        Refuse(m_ui->txtInitial, u"INVALID Initial Reading. It should be > Last Reading"_s);
    m_ui->txtLast->setFocus();
}

void frmPSIReading::AcceptLastReading()
{
    const OxygenReading typed = Typed();
    if (typed.initial <= typed.last)
        Refuse(m_ui->txtLast, u"INVALID Last Reading. It should be < Initial Reading"_s);
    m_ui->lblConsumed->setText(PlainNumber(typed.initial - typed.last));
    ExpectEnter(m_ui->save, m_ui->txtLast);    // what she types instead goes into the last reading
}

void frmPSIReading::Save()
{
    const OxygenReading typed = Typed();
    if (!m_ui->txtLast->isEnabled())
        Refuse(m_ui->txtTank, u"Please enter Tank # and press the <Enter> key to look it up."_s);
    if (typed.initial <= 0)
        Refuse(m_ui->txtInitial, u"INVALID Initial Reading. It should be greater than zero(0)"_s);
    if (typed.last > typed.initial)
        Refuse(m_ui->txtInitial, u"INVALID Initial Reading. It should be greater than the Last Reading"_s);
    if (!m_ui->txtLast->Number())
        Refuse(m_ui->txtLast, u"INVALID Last Reading. It should be zero(0) or greater than zero(0)."_s);
    if (typed.last == typed.initial)
        Refuse(m_ui->txtLast, u"INVALID Last Reading. It should be less than the Initial Reading"_s);
    m_saved = typed;
    accept();
}

// An initial reading that came from the tank's record is locked: there only the last one can be corrected
void frmPSIReading::Refuse(NumberEdit *box, const QString &text)
{
    throw RefusedEntry(box->isEnabled() ? box : m_ui->txtLast, {text, Icon::Critical});
}

std::optional<OxygenReading> AskPSIReading(Station &station, QWidget *parent, const Patient &patient,
                                           const NamedCode &item)
{
    frmPSIReading dialog(station, patient, item, parent);
    dialog.exec();
    return dialog.Saved();
}
