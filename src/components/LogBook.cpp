#include "LogBook.h"

#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"

namespace {

QString Digit(bool isOn)
{
    return isOn ? u"1"_s : u"0"_s;
}

}

LogBook::LogBook(Station &station, const Patient &patient, const Doctor &doctor, const QString &userId)
    : m_station(station), m_patient(patient), m_doctor(doctor), m_userId(userId.trimmed()),
      m_moment(station.database.Now())
{
}

QString LogBook::Append(const LogBookLine &line)
{
    m_station.database.CallWith(u"STATION..Nurse_AppendNurseLogBook"_s, Values(line));
    return FindRequest(line);
}

QVariantList LogBook::Values(const LogBookLine &line) const
{
    QVariantList values{
        m_patient.hospitalNumber,
        m_patient.admission,
        u"I"_s,    // an in-patient
        line.item,
        line.amount ? line.amount->ToText() : u""_s,
        QString::number(line.quantity, 'g', 15),
        line.dosage,
        line.section,
        DateTimeText(m_moment),
        line.department,
        m_doctor.Code,
        u" "_s,
        m_userId,
        line.remarks,
        line.description,
        m_station.id,
        line.isStat ? u"Y"_s : u"N"_s,
        line.isByGeneric ? Digit(*line.isByGeneric) : u""_s,
        line.specimen,
        line.transplant,
        line.dialysis,
        Digit(line.isAmPickUp),
        m_doctor.CompleteName,
    };
    if (const auto &details = line.details) {
        values << int(details->isPortable) << details->reason << details->reader << details->onCall;
        if (m_station.settings.IsSite(Site::QRHC))
            values << 0 << 0 << u""_s << Digit(details->toInclude);
    }
    return values;
}

// The newest request for the item, since an older one may still be pending. It is not left to the server to sort them:
// some hospitals keep the number as text, and "999" would come after "1000".
QString LogBook::FindRequest(const LogBookLine &line) const
{
    QString newest;
    for (const Row &open : m_station.database.Query(
             u"SELECT Requestnum FROM STATION..tbNurseCommunicationFile "
             "WHERE IDNum = ? AND RevenueID = ? AND ItemID = ? AND ISNULL(RecordStatus, '') = ''"_s,
             m_patient.admission, line.department, line.item.trimmed())) {
        const QString number = open.Trimmed(0);
        if (std::pair(number.size(), number) > std::pair(newest.size(), newest))
            newest = number;
    }
    return newest;
}

// The note begins as billing knows it, for examinations otherwise than for stock; what the supervisor typed follows
void LogBook::NoteBypass(const LogBookLine &line, const QString &request, const Approval &approval)
{
    const bool isStock = line.department == Dept::Pharmacy || line.department == Dept::CentralSupply;
    const QString known = isStock ? u"Allowed Note: By pass Cash Basis Condition For STAT Request. "_s
                                  : u"Allowed Note: Bypass cash-basis condition For STAT request. "_s;
    const QString note = known + approval.reason.mid(u"Allowed "_s.size()).trimmed();
    m_station.database.Call(u"STATION..sp_Nurse_Append_tbBillAdjustInfo"_s, m_patient.admission, line.department,
                            line.item, line.amount.value_or(Money()), approval.supervisor, isStock ? line.quantity : 1,
                            request, note.trimmed());
}

Receipt LogBook::MakeReceipt(const QString &procedure) const
{
    return Receipt::Call(procedure, {m_patient.admission, DateTimeText(m_moment), m_userId, m_station.id});
}
