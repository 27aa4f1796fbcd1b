#include "PostOrders.h"

#include "components/LogBook.h"
#include "components/PatientSearch.h"
#include "data/DepartmentCodes.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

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

bool ChargesDirectly(const Settings &settings)
{
    return settings.IsLBDirectCharging
        || std::ranges::any_of(directCharging, [&](const DirectCharging &charging) { return settings.*charging.isOn; });
}

// The statements of one posting
class OrderWriter
{
public:
    OrderWriter(Station &station, const Patient &patient, const QList<OrderLine> &lines, const Doctor &doctor,
                const QString &userId)
        : m_station(station), m_database(station.database), m_patient(patient), m_lines(lines),
          m_logBook(station, patient, doctor, userId), m_posted{.moment = m_logBook.Moment(),
                                                                .userId = userId,
                                                                .doctor = doctor,
                                                                .transplant = patient.transplantId,
                                                                .dialysis = patient.dialysisId,
                                                                .receipt = m_logBook.MakeReceipt()}
    {
    }

    PostedOrders Write()
    {
        if (ChargesDirectly(m_station.settings))
            LockNumber(m_station, u"DIRECT CHARGING"_s);    // its procedures also read what other postings write
        ForgetLastPosting();
        for (const OrderLine &line : m_lines)
            Send(line);
        Charge();
        return m_posted;
    }

private:
    // These tables keep what the user has posted last
    void ForgetLastPosting()
    {
        m_database.Query(u"DELETE FROM STATION..tbNurse_StatRequest WHERE UserID = ?"_s, m_posted.userId);
        m_database.Query(u"DELETE FROM STATION..tbNurse_DepartmentCharging WHERE UserID = ?"_s, m_posted.userId);
    }

    void Send(const OrderLine &line)
    {
        const LogBookLine row = ToLogBook(line);
        const QString request = m_logBook.Append(row);
        if (line.exam.department == Dept::Laboratory && !IsLeftOut(request))
            RecordForLaboratory(line);
        if (line.approval)
            m_logBook.NoteBypass(row, request, *line.approval);
    }

    LogBookLine ToLogBook(const OrderLine &line) const
    {
        return {.department = line.exam.department,
                .item = line.exam.code,
                .description = line.exam.description,
                .quantity = double(line.quantity),
                .amount = line.Amount(),
                .isStat = line.isStat,
                .remarks = WithCrLf(line.remarks.trimmed()),
                .dosage = u" "_s,
                .section = line.exam.section,
                .specimen = line.specimen,
                .transplant = m_posted.transplant,
                .dialysis = m_posted.dialysis,
                .isAmPickUp = line.IsAmPickUp(),
                .details = LogBookLine::ExamDetails{.isPortable = line.isPortable,
                                                    .reason = WithCrLf(line.reason.trimmed()),
                                                    .reader = line.reader,
                                                    .onCall = line.onCall.trimmed(),
                                                    .toInclude = line.toInclude}};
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
                        m_posted.userId, line.isStat ? u"Y"_s : u"N"_s, m_station.id, DateTimeText(m_posted.moment));
        m_posted.hasLabForm = true;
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

    Station &m_station;
    Database &m_database;
    const Patient &m_patient;
    const QList<OrderLine> &m_lines;
    LogBook m_logBook;
    PostedOrders m_posted;
};

}

PostedOrders PostOrderList(Station &station, const Patient &patient, const QList<OrderLine> &lines,
                           const Doctor &doctor, const QString &userId)
{
    // The patient is read again, since the dialog for the remarks may have changed his transplant or dialysis status
    return OrderWriter(station, RequirePatient(station, patient.admission), lines, doctor, userId).Write();
}
