#include "Fees.h"

#include "data/Names.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "nursing/PatientDoctors.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

void ClearAmounts(QList<FeeLine> &lines)
{
    for (FeeLine &line : lines)
        line.amount.reset();
}

Fees AttendingDoctorsFees(Station &station, const Patient &patient)
{
    Fees fees;
    for (const Doctor &doctor : ReadAttendingDoctors(station, patient)) {
        const bool isFirst = doctor.Code == patient.attendingDoctor1.Code && !station.settings.HideCaseRateOptions;
        const CaseTag list = isFirst ? CaseTag::First : CaseTag::None;
        if (doctor.Code.isEmpty() || IsDoctorListed(fees, doctor.Code, CaseTag::None, -1))
            continue;
        const auto known = ReadFeeDoctor(station, doctor.Code, list, patient.attendingDoctor1.Code);
        fees[list].append(known.value_or(FeeLine{doctor.Code, doctor.CompleteName}));
    }
    return fees;
}

const FeeLine *FindDoctorIn(const QList<FeeLine> &lines, const FeeLine &wanted)
{
    const auto found = std::ranges::find(lines, wanted.doctorId, &FeeLine::doctorId);
    return found == lines.end() ? nullptr : &*found;
}

DoctorRole RoleWith(const QList<DoctorRole> &roles, QString DoctorRole::*field, const QString &value)
{
    for (const DoctorRole &role : roles) {
        if (value.compare(role.*field, Qt::CaseInsensitive) == 0)
            return role;
    }
    return {};
}

}

QString DescribeFees(const Fees &fees)
{
    QStringList texts;
    for (const CaseTag list : Fees::Lists) {
        for (const FeeLine &line : fees[list]) {
            if (line.HasDoctor())
                texts.append(line.amount ? line.name + u' ' + GroupedNumber(WholeAmount(*line.amount)) : line.name);
        }
    }
    return texts.join(u"; "_s);
}

qint64 ComputeTotalPF(const QList<FeeLine> &lines)
{
    qint64 total = 0;
    for (const FeeLine &line : lines) {
        if (line.HasDoctor())
            total += WholeAmount(line.amount.value_or(Money()));
    }
    return total;
}

std::optional<Refusal> CheckLeastFee(const QList<FeeLine> &lines, CaseTag list, const Coding &coding)
{
    const auto shares = TaggedShares(coding, list);
    if (list == CaseTag::None || !shares || ComputeTotalPF(lines) >= shares->professional)
        return std::nullopt;
    return Refusal{u"The total amount for 'Case Rate %1 Doctor' must not be less than %2."_s.arg(
        CaseTypeOf(list), ShareText(shares->professional))};
}

bool IsDoctorListed(const Fees &fees, const QString &doctorId, CaseTag list, int row)
{
    if (doctorId.isEmpty() || doctorId == FeeLine::Unlisted)
        return false;
    for (const CaseTag other : Fees::Lists) {
        if (other != list && other != CaseTag::None && list != CaseTag::None)
            continue;
        for (int place = 0; place < fees[other].size(); ++place) {
            if ((other != list || place != row)
                && doctorId.compare(fees[other][place].doctorId, Qt::CaseInsensitive) == 0)
                return true;
        }
    }
    return false;
}

void DropFormerFees(Fees &fees, const Coding &coding, CaseTag from, CaseTag to)
{
    for (const CaseTag tag : {from, to}) {
        if (tag != CaseTag::None)
            ClearAmounts(fees[tag]);
    }
    if (TaggedShares(coding, CaseTag::Second))
        return;    // its fees stay, even if the catalogue no longer allows it as a second one
    if (std::ranges::any_of(coding, [](const CodingRow &row) { return row.Rate().allowsSecond; }))
        ClearAmounts(fees[CaseTag::Second]);
    else
        fees[CaseTag::Second].removeIf([](const FeeLine &line) { return line.HasDoctor(); });
}

Fees FollowDoctors(const Fees &entered, const Fees &before, const Fees &now)
{
    Fees fees = entered;
    for (const CaseTag list : Fees::Lists) {
        const QList<FeeLine> &lines = entered[list];
        if (!std::ranges::all_of(before[list], [&](const FeeLine &line) { return FindDoctorIn(lines, line); }))
            continue;
        fees[list] = now[list];
        for (FeeLine &line : fees[list]) {
            if (const FeeLine *hers = FindDoctorIn(lines, line))
                line = *hers;
        }
        for (const FeeLine &line : lines) {
            if (!FindDoctorIn(before[list], line) && !FindDoctorIn(now[list], line))
                fees[list].append(line);
        }
    }
    return fees;
}

std::optional<Fees> ReadSavedFees(Station &station, const QString &admission)
{
    const Result stored = station.database.Call(u"STATION..Quorvin_GetProfessionalFees"_s, admission);
    if (stored.IsEmpty())
        return std::nullopt;
    Fees fees;
    for (const Row &fee : stored)
        fees[TagOf(fee.Trimmed(u"CaseType"))].append(
            {.doctorId = fee.Trimmed(u"DoctorID"),
             .name = fee.Trimmed(u"DoctorName"),
             .amount = fee.Trimmed(u"Amount").isEmpty() ? std::nullopt : std::optional(fee.Amount(u"Amount")),
             .roleId = fee.Trimmed(u"RoleID")});
    return fees;
}

Fees ReadFees(Station &station, const Patient &patient)
{
    const auto saved = ReadSavedFees(station, patient.admission);
    return saved ? *saved : AttendingDoctorsFees(station, patient);
}

void WriteFees(Station &station, const QString &admission, const Fees &fees)
{
    station.database.Call(u"STATION..Quorvin_ClearProfessionalFees"_s, admission);
    for (const CaseTag list : Fees::Lists) {
        for (const FeeLine &line : fees[list]) {
            if (line.HasDoctor())
                station.database.Call(u"STATION..Quorvin_AddProfessionalFee"_s, admission, CaseTypeOf(list),
                                      line.doctorId, line.name.trimmed(),
                                      line.amount ? QVariant::fromValue(*line.amount) : QVariant(), line.roleId);
        }
    }
}

void DropProposedFees(Station &station, const Patient &patient)
{
    if (ReadSavedFees(station, patient.admission) == AttendingDoctorsFees(station, patient))
        station.database.Call(u"STATION..Quorvin_ClearProfessionalFees"_s, patient.admission);
}

std::optional<FeeLine> ReadFeeDoctor(Station &station, const QString &doctorId, CaseTag list,
                                     const QString &attendingDoctor)
{
    const Result found = station.database.Query(u"SELECT * FROM BUILD_FILE..tbCoDoctor WHERE DoctorID = ?"_s, doctorId);
    if (found.IsEmpty())
        return std::nullopt;
    const Row doctor = found.First();
    FeeLine line{.doctorId = doctor.Trimmed(u"DoctorID"), .name = FullName(doctor).trimmed()};
    if (list != CaseTag::None || !station.settings.IsSite(Site::QRHC))
        return line;
    if (line.doctorId == attendingDoctor)
        line.roleId = DoctorRoles(station).Named(u"PHYSICIAN"_s).id;
    else if (found.HasColumn(u"PHICRole"))
        line.roleId = doctor.Trimmed(u"PHICRole");
    return line;
}

DoctorRoles::DoctorRoles(Station &station)
{
    if (!station.settings.ShowDoctorRoles && !station.settings.IsSite(Site::QRHC))
        return;
    for (const Row &row :
         station.database.Query(u"SELECT RoleID, Role, RoleColor, Status FROM STATION..tbPHICDxRole ORDER BY Role"_s)) {
        const int color = qRound(LeadingNumber(row.Text(u"RoleColor")));    // red in the low byte
        m_all.append({row.Trimmed(u"RoleID"), row.Trimmed(u"Role"),
                      QColor(color & 0xFF, (color >> 8) & 0xFF, (color >> 16) & 0xFF)});
        if (row.Trimmed(u"Status") == u"Y")
            m_active.append(m_all.last());
    }
}

DoctorRole DoctorRoles::WithId(const QString &id) const
{
    return RoleWith(m_all, &DoctorRole::id, id);
}

DoctorRole DoctorRoles::Named(const QString &name) const
{
    return RoleWith(m_all, &DoctorRole::name, name);
}

Result FindDoctorsByRole(Station &station, const QString &role, const QString &text)
{
    return station.database.Call(u"STATION..GetDxByRole"_s, role, text);
}
