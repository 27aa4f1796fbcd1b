#include "frmCharge.h"

#include "ChargeList.h"
#include "ChargeRules.h"
#include "OxygenTanks.h"
#include "charges/packages/frmListPackage.h"
#include "charges/sheet/RevokingUser.h"
#include "components/Numbers.h"
#include "components/results/frmCBGResult.h"
#include "data/Rights.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"
#include "platform/look/Legend.h"
#include "platform/look/Theme.h"

#include <QKeyEvent>
#include <QMenu>
#include <QPushButton>

namespace {

constexpr QColor openTank(128, 255, 128);
constexpr QColor closedTank(255, 0, 0);

}

frmCharge::frmCharge(Station &station, const Patient &patient, ChargeMode mode, QWidget *parent)
    : ChargeSheet(station, patient, mode == ChargeMode::Ward ? u"POST CHARGES"_s : u"RECEIVABLE UPDATE"_s, parent),
      m_mode(mode)
{
    SetRules(ChargeRules(m_station, mode, Lines()));
    AddEntryButton(u"Command1_1"_s, u"View &Packages"_s, [this] { ViewPackages(); });
    SetUpList();
    if (mode == ChargeMode::Ward)
        OfferCdf();
    LoadList();
}

void frmCharge::Save()
{
    if (TellIfRefused(this, CheckAccount(m_station, m_patient.admission, m_mode)) || !ValidateLines()
        || TellIfRefused(this, CheckRepeatedItems(Lines())))
        return;
    const QList<ChargeLine> lines = CompleteLines();
    if (TellIfRefused(this, CheckDosages(m_station, lines)) || !ConfirmCompleteLines()
        || !Ask(this,
                u"Please verify that the items entered are true and correct. \nDo you want to proceed in saving these "
                "charges?"_s))
        return;
    const auto user = ConfirmOrGiveUp(
        m_station, this, u"Charges were not saved. \nAre you sure you want to save these charges?"_s, m_patient);
    if (!user)
        return;
    PostUnderNumber(m_station, NumberFor::ChargeSlip, [&](const QString &number) {
        m_posting.Post(
            [&] {
                BeginSave(m_station, m_patient, ChargeTests(m_station, m_patient, m_mode));
                return PostCharges(m_station, PatientInBed(), m_mode, lines, number, user->id);
            },
            [this, user](const PostedSlip &posted) { ShowPosted(posted, *user); });
    });
}

void frmCharge::ShowPosted(const PostedSlip &posted, const ActingUser &user)
{
    StartAnew(SavedUnder(posted.number));
    if (posted.hasOpenedTank)
        Tell(this, u"Oxygen tank successfully opened."_s);
    if (m_station.settings.OnlyShowPackageCSlip)
        StageSlip(m_station, m_patient.admission, posted.number);
    if (m_station.settings.IsPrintChargeSlip)
        PrintChargeSlip(m_station, this, m_patient, posted.FirstPrint(user));
}

void frmCharge::ViewPackages()
{
    if (m_station.settings.DisablePackageIfNotTagged && !HasAdmissionPackage(m_station, m_patient.admission))
        return Tell(this, u"Sorry, no package was tagged for this patient.\n\nPlease call the Admitting Department."_s);
    if (!TakeOverTyped())
        return;
    frmListPackage picker(m_station, m_patient, Lines(), this);
    QList<ChargeLine> lines = Lines();
    if (picker.exec() != QDialog::Accepted)
        return SetLines(lines);    // she types on in the last row
    if (!lines.last().HasItem())
        lines.removeLast();
    SetLines(lines + picker.ChosenLines());
}

void frmCharge::SetUpList()
{
    const Settings &settings = m_station.settings;
    SetChargeColumns(List(), settings);
    On(&List(), &ListGrid::Picked, [this](int row) { PickCharge(row); });
    List().setContextMenuPolicy(Qt::CustomContextMenu);
    On(&List(), &QWidget::customContextMenuRequested, [this](const QPoint &position) { OpenMenu(position); });
    if (settings.MultiCancel) {
        List().SetTicks([this](int row) { return m_checked.contains(row); });
        List().setProperty("ticksByBlank", true);
        On(&List(), &ListGrid::Toggled, [this](int row) { ToggleChargeCheck(row); });
    } else {
        On(&List(), &ListGrid::Chosen, [this](int row) { Revoke(row); });
    }
    if (ShowsTanks()) {
        ListLegend().SetEntries({{.text = u"Oxygen tank OPEN"_s, .background = openTank},
                                 {.text = u"Oxygen tank CLOSED"_s, .background = closedTank}});
        m_closeTank = AddListButton(u"cmdCloseTank"_s, u"Close &Tank"_s, [this] { CloseSelectedTank(); });
    }
}

void frmCharge::ReadList()
{
    m_checked.clear();
    m_charges = LoadCharges(List(), m_station, m_patient);
    for (int row = 0; row < m_charges.size(); ++row) {
        const PostedCharge &charge = m_charges[row];
        if (IsTank(charge) && charge.line.quantity > 0 && IsTankRecorded(m_station, m_patient.admission, charge.slip)) {
            const QColor color = IsTankClosed(m_station, m_patient.admission, charge.slip) ? closedTank : openTank;
            List().SetRowBackground(row, color);
            List().SetRowColor(row, LetterColor(color));
        }
    }
}

void frmCharge::PickCharge(int row)
{
    const bool hasRow = row >= 0;
    EnableListButtons(hasRow && m_station.settings.IsPrintChargeSlip,
                      m_station.settings.MultiCancel ? !m_checked.isEmpty() : hasRow);
    if (m_closeTank)
        m_closeTank->setEnabled(hasRow && IsTank(m_charges.at(row)));
}

// Only a glucose test has one
void frmCharge::OpenMenu(const QPoint &position)
{
    const int row = List().rowAt(position.y());
    if (row < 0)
        return;
    List().SetCurrentRow(row);
    const PostedCharge charge = m_charges.at(row);
    if (!IsGlucoseTest(m_station.settings, charge.line.department, charge.line.code))
        return;
    QMenu menu(this);
    menu.addAction(u"Edit CBG Result"_s)->setObjectName(u"mnuEditResult"_s);
    if (menu.exec(List().viewport()->mapToGlobal(position)))
        EditGlucoseResult(charge);
}

void frmCharge::EditGlucoseResult(const PostedCharge &charge)
{
    if (charge.slip.isEmpty())
        return Tell(this, u"Please select examination to edit result."_s);
    if (IsChargeRevoked(m_station, m_patient, charge))
        return Tell(this, u"Can't edit revoked exams."_s);
    OpenWindow<frmCBGResult>(m_patient, charge.slip);
}

void frmCharge::ToggleChargeCheck(int row)
{
    EnableListButtons(m_station.settings.IsPrintChargeSlip, true);
    if (!m_checked.remove(row) && !TellIfRefused(this, CheckRevocation(m_station, m_patient, m_charges.at(row))))
        m_checked.insert(row);
    List().viewport()->update();
}

void frmCharge::Reprint(int row)
{
    const ChargeSlip slip = SlipOf(m_charges.at(row), m_charges, m_station);
    StageSlip(m_station, m_patient.admission, slip.number);
    PrintChargeSlip(m_station, this, m_patient, slip);
}

void frmCharge::Revoke(int row)
{
    if (m_station.settings.MultiCancel)
        RevokeCheckedCharges();
    else
        RevokeSelectedCharge(PostedCharge(m_charges.at(row)));    // a copy: the list may be read anew meanwhile
}

void frmCharge::RevokeSelectedCharge(const PostedCharge &charge)
{
    const bool isPackage = !charge.line.package.isEmpty();
    const bool isGuardedPackage = isPackage && m_station.settings.IsSite(Site::JERLO);
    if (TellIfRefused(this, CheckAccount(m_station, m_patient.admission, m_mode)))
        return;
    if (isPackage && m_station.settings.NoPackageItemExclude)
        return Tell(this, u"Sorry, you are not allowed to revoke package items."_s);
    if (isGuardedPackage && charge.line.amount == Money())
        return Tell(this, u"Sorry, this package is already revoked."_s);
    if (TellIfRefused(this, CheckRevocation(m_station, m_patient, charge))
        || !Ask(this, u"Are you sure you want to revoke %1?"_s.arg(charge.line.description)))
        return LoadList();
    if (const auto by = AskRevoker(isGuardedPackage))
        m_posting.Post([&] { return RevokeCharge(m_station, m_patient, m_mode, charge, *by); },
                       [this, charge] { LoadListAfter(u"%1 was revoked."_s.arg(charge.Named())); });
}

void frmCharge::RevokeCheckedCharges()
{
    QList<PostedCharge> charges;
    for (int row = 0; row < m_charges.size(); ++row) {
        if (m_checked.contains(row))
            charges.append(m_charges[row]);
    }
    if (charges.isEmpty())
        return Tell(this, u"Please select items to revoke."_s);
    if (TellIfRefused(this, CheckAccount(m_station, m_patient.admission, m_mode)))
        return;
    if (const auto by = AskRevoker(false))
        RevokeInTurn({charges, *by});
}

std::optional<Revoker> frmCharge::AskRevoker(bool needsPackageRight)
{
    const QString again = u" \nAre you sure you want to revoke this charge?"_s;
    const auto user = AskRevokingUser(m_station, this, m_patient, u"Selected charges will not be revoked."_s + again,
                                      u"Sorry, you don't have access right to revoke charges."_s);
    if (!user)
        return std::nullopt;
    if (needsPackageRight && !HasNurseRight(m_station, NurseRight::RevokePackageCharges))
        throw Refused({u"Sorry, you are not allowed to revoke packages."_s});
    return ApproveRevocation(m_station, this, m_patient, *user, u"Selected charge(s) were not revoked."_s + again);
}

QString frmCharge::Revocations::Outcome() const
{
    const auto listed
        = [](const QStringList &charges) { return charges.isEmpty() ? u"none"_s : charges.join(u", "_s); };
    return u"Revoked: %1.\nNot revoked: %2."_s.arg(listed(revoked), listed(refused));
}

// The next one follows from the success of the last, which may become known only later
void frmCharge::RevokeInTurn(Revocations work)
{
    if (work.waiting.isEmpty())
        return LoadListAfter(work.Outcome());
    const PostedCharge charge = work.waiting.takeFirst();
    Revocations after = work;
    after.revoked.append(charge.Named());
    work.refused.append(charge.Named());
    const auto stop = [this, work](const std::exception &error) { StopRevoking(work, error); };
    try {
        m_posting.Post([&] { return RevokeCharge(m_station, m_patient, m_mode, charge, work.by); },
                       [this, after] { RevokeInTurn(after); }, stop);
    } catch (const Refused &refused) {
        Tell(this, charge.Named() + u"\n\n"_s + refused.refusal.text, refused.refusal.icon);
        RevokeInTurn(work);
    } catch (const std::exception &error) {
        stop(error);
    }
}

void frmCharge::StopRevoking(Revocations work, const std::exception &error)
{
    for (const PostedCharge &untouched : work.waiting)
        work.refused.append(untouched.Named());
    const auto *failure = dynamic_cast<const DatabaseError *>(&error);
    // The own words of these two would say that nothing was saved
    if (failure && failure->kind == DatabaseError::Lost)
        ReportError(m_station, this, DatabaseError(failure->kind, u"The connection was lost."_s), {}, work.Outcome());
    else if (failure && failure->kind == DatabaseError::Deadlocked)
        ReportError(m_station, this, DatabaseError(failure->kind, u"Another station was saving at the same moment."_s),
                    {}, work.Outcome());
    else
        ReportError(m_station, this, error, {}, work.Outcome());
    Attempt([this] { LoadList(); });
}

bool frmCharge::ShowsTanks() const
{
    return m_mode == ChargeMode::Ward && m_station.settings.AllowOpenCloseTank;
}

bool frmCharge::IsTank(const PostedCharge &charge) const
{
    return ShowsTanks() && IsTankItem(m_station.settings, charge.line.department, charge.line.code)
        && !charge.IsTankUse();
}

void frmCharge::CloseSelectedTank()
{
    const int row = List().CurrentRow();
    if (row < 0 || !IsTank(m_charges.at(row)))
        return Tell(this, u"Please select oxygen tank to close."_s);
    const QString slip = m_charges.at(row).slip;
    if (IsTankClosed(m_station, m_patient.admission, slip))
        throw Refused(TankAlreadyClosed());
    if (!Ask(this, u"Are you sure you want to close this tank?"_s, Icon::Information, u"Confirmation"_s, Answer::No))
        return;
    if (const auto user = ConfirmActingUser(m_station, this, m_patient))
        m_posting.Post([&] { return CloseTank(m_station, m_patient.admission, slip, user->id); },
                       [this] {
                           const QString closed = u"Oxygen tank successfully closed."_s;
                           Tell(this, closed);
                           LoadListAfter(closed);
                       });
}

// Where packages are not mixed, no cell opens below one: what she types there would be lost without a word
void frmCharge::keyPressEvent(QKeyEvent *event)
{
    if (TypedSign(*event).isLetterOrNumber() && m_station.settings.DontMixPackages
        && !Lines().first().package.isEmpty())
        TellRefusal(this, u"Please don't mix non-package and package items."_s);
    else
        ChargeSheet::keyPressEvent(event);
}
