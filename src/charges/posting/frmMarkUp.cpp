#include "frmMarkUp.h"

#include "platform/boxes/Edits.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"
#include "ui_frmMarkUp.h"

#include <QKeyEvent>

frmMarkUp::frmMarkUp(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMarkUp>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    SetButtons(m_ui->cmdOption, m_ui->cmdCancel);
    m_ui->mshFlexMarkUp->SetColumns({{0, u"Mark-Up Type"_s, ColumnStyle::Rest}});
    m_ui->mshFlexMarkUp->SetStartRow(ListGrid::StartRow::None);
    m_ui->mshFlexMarkUp->SetEmptyText(u"No mark-ups are set up"_s);
    m_ui->mshFlexMarkUp->Load([this] { return ActiveMarkUps(m_station); },
                              [](const MarkUp &markUp) { return QVariantList{markUp.description}; });

    const bool isSunday = m_station.database.Now().date().dayOfWeek() == Qt::Sunday;
    m_ui->chkHoliday->setEnabled(!isSunday);
    OfferHolidayRates(isSunday);
    OfferMarkUps(false);
    On(m_ui->chkHoliday, &QCheckBox::toggled, [this](bool on) { OfferHolidayRates(on); });
    On(m_ui->chkMarkup, &QCheckBox::toggled, [this](bool on) { OfferMarkUps(on); });
    On(m_ui->mshFlexMarkUp, &ListGrid::Chosen, [this] { Choose(); });
    On(m_ui->cmdOption, &QPushButton::clicked, [this] { Choose(); });
    m_ui->cmdCancel->setFocusPolicy(Qt::TabFocus);    // as a rule she charges without a mark-up
    m_ui->cmdCancel->setFocus();                      // one Enter too many must not raise a price
}

frmMarkUp::~frmMarkUp() = default;

// A nurse who wants no mark-up may just type on. That closes the window, and the key goes to the sheet's next cell, the
// quantity. There a department's letters are refused with a word. If they were lost here, she would not notice, and the
// item code that she types next would become the quantity.
void frmMarkUp::keyPressEvent(QKeyEvent *event)
{
    const bool typesOn = TypedSign(*event).isLetterOrNumber() || event->text() == u".";
    if (!typesOn || m_ui->chkMarkup->isChecked())
        return Window::keyPressEvent(event);
    GoOnInSheet(event);
}

// Shift+Tab also closes the window and goes to the sheet, where it leads back from the quantity to the service's code.
// Otherwise the right code, typed next, would become the quantity.
bool frmMarkUp::focusNextPrevChild(bool next)
{
    if (next || focusWidget() != m_ui->cmdCancel || m_ui->chkMarkup->isChecked())
        return Window::focusNextPrevChild(next);
    QKeyEvent back(QEvent::KeyPress, Qt::Key_Backtab, Qt::ShiftModifier);
    GoOnInSheet(&back);
    return true;
}

void frmMarkUp::GoOnInSheet(QKeyEvent *event)
{
    reject();
    QCoreApplication::sendEvent(parentWidget()->window()->focusWidget(), event);
}

void frmMarkUp::OfferMarkUps(bool on)
{
    m_ui->mshFlexMarkUp->setEnabled(on);
    m_ui->cmdOption->setEnabled(on);
    if (on)
        m_ui->mshFlexMarkUp->setFocus();
}

// The two holiday rates change no price
void frmMarkUp::OfferHolidayRates(bool on)
{
    ClearOptions({m_ui->opt30_0, m_ui->opt30_1});
    m_ui->opt30_0->setEnabled(on);
    m_ui->opt30_1->setEnabled(on);
}

void frmMarkUp::Choose()
{
    const int row = m_ui->mshFlexMarkUp->CurrentRow();
    if (row < 0)
        throw RefusedEntry(m_ui->mshFlexMarkUp, {u"Please choose a mark-up."_s});
    m_chosen = m_ui->mshFlexMarkUp->Item<MarkUp>(row);
    accept();
}
