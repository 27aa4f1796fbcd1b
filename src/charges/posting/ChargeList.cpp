#include "ChargeList.h"

#include "data/Station.h"
#include "platform/grid/ListGrid.h"
#include "platform/text/Formats.h"

namespace {

constexpr QColor revokedLetters(255, 0, 0);

enum ListColumn { Department, Item, Description, Quantity, Amount, Slip, Posted, User };

QVariantList Cells(const PostedCharge &charge)
{
    const SlipLine &line = charge.line;
    return {
        line.department, line.code,     line.description, PlainNumber(line.quantity), QVariant::fromValue(line.amount),
        charge.slip,     charge.moment, charge.user};
}

}

void SetChargeColumns(ListGrid &list, const Settings &settings)
{
    list.SetColumns({{Department, u"Dept."_s},
                     {Item, u"Item. #"_s},
                     {Description, u"Item Description"_s, ColumnStyle::Rest},
                     {Quantity, u"QTY"_s, ColumnStyle::Number},
                     ShownIf(settings.IsShowAmount, {Amount, u"Amount"_s, ColumnStyle::Amount}),
                     {Slip, u"ChargeSlip #"_s},
                     {Posted, u"Posted"_s},
                     {User, u"By"_s}});
}

QList<PostedCharge> LoadCharges(ListGrid &list, Station &station, const Patient &patient)
{
    QList<PostedCharge> charges;
    list.Load([&] { return charges = ListCharges(station, patient); }, Cells);
    for (int row = 0; row < charges.size(); ++row) {
        if (charges[row].IsCredit())
            list.SetRowColor(row, revokedLetters);
    }
    return charges;
}

std::optional<Revoker> ApproveRevocation(Station &station, QWidget *parent, const Patient &patient,
                                         const ActingUser &user, const QString &question)
{
    if (!station.settings.IsAllowSupervisorCodeForCancellationOfCharges)
        return Revoker{user.id, u""_s, user.reason.trimmed()};
    const auto approval = ApproveOrGiveUp(station, parent, question, patient);
    if (!approval)
        return std::nullopt;
    return Revoker{user.id, approval->supervisor, ApprovedReason(*approval, user)};
}
