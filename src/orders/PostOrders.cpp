#include "PostOrders.h"

#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Formats.h"

namespace {

struct DirectCharging {
    QString department;
    bool Settings::*isOn;
    QString procedure;
};

const DirectCharging directCharging[] = {
    {Dept::Xray, &Settings::IsXRDirectCharging, u"STATION..sp_Nurse_Save_XRCharging"_s},
    {Dept::Ultrasound, &Settings::IsUSDirectCharging, u"STATION..sp_Nurse_Save_USCharging"_s},
    {Dept::CtScan, &Settings::IsCTDirectCharging, u"STATION..sp_Nurse_Save_CTCharging"_s},
    {Dept::HeartStation, &Settings::IsHSDirectCharging, u"STATION..sp_Nurse_Save_HSCharging"_s},
};

// The statements of one posting
class Posting
{
public:
    Posting(Station &station, const Patient &patient, const QList<OrderLine> &lines, const Doctor &doctor,
            const QString &userId)
        : m_station(station), m_database(station.database), m_patient(patient),
          m_lines(lines), m_posted{.moment = m_database.Now(),
                                   .userId = userId,
                                   .doctor = doctor,
                                   .transplant = lines.last().transplant,
                                   .dialysis = lines.last().dialysis}
    {
    }

    PostedOrders Post()
    {
        try {
            Transaction change(m_database);
            ForgetLastPosting();
            for (const OrderLine &line : m_lines)
                Send(line);
            Charge();
            change.Commit();
        } catch (const DatabaseError &error) {
            if (error.kind != DatabaseError::InDoubt || !HasArrived())
                throw;
        }
        return m_posted;
    }

private:
    void ForgetLastPosting()
    {
        m_database.Query(u"DELETE FROM STATION..tbNurse_StatRequest WHERE UserID = ?"_s, m_posted.userId);
        m_database.Query(u"DELETE FROM STATION..tbNurse_DepartmentCharging WHERE UserID = ?"_s, m_posted.userId);
    }

    void Send(const OrderLine &line)
    {
        AppendToLogBook(line);
        const QString request = FindRequest(line.exam);
        if (line.exam.department == Dept::Laboratory && !IsLeftOut(request))
            RecordForLaboratory(line);
        if (line.approval)
            NoteBypass(line, request);
    }

    void AppendToLogBook(const OrderLine &line)
    {
        QVariantList values{
            m_patient.hospitalNumber,
            m_patient.admission,
            u"I"_s,
            line.exam.code,
            line.price ? Amount(line).ToText() : u""_s,
            QString::number(line.quantity),
            u" "_s,
            line.exam.section,
            DateTimeText(m_posted.moment),
            line.exam.department,
            m_posted.doctor.Code,
            u" "_s,
            m_posted.userId,
            line.remarks.trimmed(),
            line.exam.description,
            m_station.id,
            Stat(line),
            u"0"_s,
            line.specimen,
            m_posted.transplant,
            m_posted.dialysis,
            line.isAmPickUp ? u"1"_s : u"0"_s,
            m_posted.doctor.CompleteName,
            int(line.isPortable),
            line.reason.trimmed(),
            line.reader,
            line.onCall.trimmed(),
        };
        if (m_station.settings.IsSite(Site::QRHC))
            values << 0 << 0 << u""_s << (line.toInclude ? u"1"_s : u"0"_s);
        m_database.CallWith(u"STATION..Nurse_AppendNurseLogBook"_s, values);
    }

    // The newest, as an older one may still be pending
    QString FindRequest(const CatalogueExam &exam)
    {
        return m_database
            .Value(u"SELECT MAX(Requestnum) FROM STATION..tbNurseCommunicationFile "
                   "WHERE IDNum = ? AND RevenueID = ? AND ItemID = ? AND ISNULL(RecordStatus, '') = ''"_s,
                   m_patient.admission, exam.department, exam.code)
            .toString();
    }

    // Some hospitals keep what is marked "to include" off the request form
    bool IsLeftOut(const QString &request)
    {
        return m_station.settings.DontPrintToInclude && !request.isEmpty()
            && m_database.Exists(
                u"SELECT 1 FROM STATION..tbNurseCommunicationFile WHERE Requestnum = ? AND toinclude = 1"_s, request);
    }

    void RecordForLaboratory(const OrderLine &line)
    {
        m_database.Call(u"STATION..sp_Nurse_SaveStatRequest"_s, line.exam.code, line.specimen, line.exam.section,
                        m_posted.userId, Stat(line), m_station.id, DateTimeText(m_posted.moment));
        m_posted.hasLabForm = true;
    }

    // The note begins as billing knows it; what the supervisor typed follows
    void NoteBypass(const OrderLine &line, const QString &request)
    {
        const QString typed = line.approval->reason.mid(u"Allowed "_s.size()).trimmed();
        const QString note = u"Allowed Note: Bypass cash-basis condition For STAT request. "_s + typed;
        m_database.Call(u"STATION..sp_Nurse_Append_tbBillAdjustInfo"_s, m_patient.admission, line.exam.department,
                        line.exam.code, Amount(line), line.approval->supervisor, 1, request, note.trimmed());
    }

    void Charge()
    {
        if (m_station.settings.IsLBDirectCharging && m_posted.hasLabForm)
            ChargeLaboratory();
        for (const DirectCharging &charging : directCharging) {
            const bool isOrdered = std::any_of(m_lines.begin(), m_lines.end(), [&](const OrderLine &line) {
                return line.exam.department == charging.department;
            });
            if (isOrdered && m_station.settings.*charging.isOn)
                m_database.Call(charging.procedure, m_patient.admission, m_posted.userId);
        }
    }

    void ChargeLaboratory()
    {
        const auto ask = [this](const QString &column, const QString &request, const QString &mode) {
            const Result found = m_database.Call(u"STATION..sp_Nurse_Get_RequestNum_ReferenceNum"_s,
                                                 m_patient.admission, m_posted.userId, request, mode);
            return found.IsEmpty() ? QString() : found.First().Trimmed(column);
        };
        const QString request = ask(u"RequestNum"_s, u""_s, u""_s);
        m_database.Call(u"LABORATORY..Lab_NurseCharging2"_s, m_patient.admission);
        m_posted.labReference = ask(u"ReferenceNum"_s, request, u"X"_s);
    }

    // After the connection was lost while the server was saving. All was saved or nothing, so the requests tell.
    bool HasArrived() noexcept
    {
        try {
            return std::all_of(m_lines.begin(), m_lines.end(), [this](const OrderLine &line) {
                return IsRequestedSince(m_posted.moment, m_database, m_patient.admission, line.exam);
            });
        } catch (const std::exception &) {
            return false;    // the nurse is told that it is not known
        }
    }

    static QString Stat(const OrderLine &line) { return line.isStat ? u"Y"_s : u"N"_s; }
    static Money Amount(const OrderLine &line) { return line.price.value_or(Money()) * line.quantity; }

    Station &m_station;
    Database &m_database;
    const Patient &m_patient;
    const QList<OrderLine> &m_lines;
    PostedOrders m_posted;
};

}

bool IsRequestedSince(const QDateTime &moment, Database &database, const QString &admission, const CatalogueExam &exam)
{
    // As text, because the log-book keeps whole seconds
    return database.Exists(
        u"SELECT 1 FROM STATION..tbNurseCommunicationFile "
        "WHERE IDNum = ? AND RevenueID = ? AND ItemID = ? AND RequestDate >= CONVERT(datetime, ?, 101)"_s,
        admission, exam.department, exam.code, DateTimeText(moment));
}

PostedOrders PostOrderList(Station &station, const Patient &patient, const QList<OrderLine> &lines,
                           const Doctor &doctor, const QString &userId)
{
    return Posting(station, patient, lines, doctor, userId).Post();
}
