#include "StoredCoding.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/RecordEdit.h"

#include <algorithm>

namespace {

// Of Nurse_GetICDDiagnosis. At most hospitals it has only the first.
enum DiagnosisColumn { Icd, Rvs, OperationDate = 7 };

std::optional<Row> RowWith(const Result &rows, auto column, const QString &code)
{
    for (const Row &row : rows) {
        if (row.Trimmed(column).compare(code, Qt::CaseInsensitive) == 0)
            return row;
    }
    return std::nullopt;
}

class CodingReader
{
public:
    CodingReader(Station &station, const QString &admission, CodingUse use, const Result &posted)
        : m_station(station), m_use(use), m_posted(posted),
          m_saved(station.database.Query(u"SELECT * FROM STATION..tbPxICDRVS WHERE IDNUM = ?"_s, admission))
    {
        for (const Row &diagnosis : station.database.Call(u"STATION..Nurse_GetICDDiagnosis"_s, admission))
            AddDiagnosis(diagnosis);
        for (const Row &procedure : posted)
            AddPosted(procedure);
        if (KeepsUnposted()) {
            for (const Row &saved : m_saved)
                AddSaved(saved);
        }
    }

    Coding coding;

private:
    // Whether a saved procedure stays that the operating room has not posted: where nurses type them themselves, or the
    // posted ones are not read
    bool KeepsUnposted() const
    {
        const Settings &settings = m_station.settings;
        return settings.IsSite(Site::QRHC) || settings.HBPSSearchRVS || !settings.DOrderCaseRate
            || m_use == CodingUse::PlainOrder;
    }

    CaseTag SavedTag(const std::optional<Row> &saved) const
    {
        return saved ? TagOf(saved->Trimmed(u"CASETYPE")) : CaseTag::None;
    }

    bool IsNew(const QString &rvs) const
    {
        return !rvs.isEmpty() && std::ranges::none_of(coding, [&](const CodingRow &row) {
            return row.rvs.compare(rvs, Qt::CaseInsensitive) == 0;
        });
    }

    void TakeSavedText(QString &description, const std::optional<Row> &saved, QStringView column) const
    {
        if (saved && !saved->Trimmed(column).isEmpty())
            description = AsDescribed(m_station, saved->Text(column));
    }

    void AddDiagnosis(const Row &diagnosis)
    {
        CodingRow row;
        row.SetDiagnosis(LookUpDiagnosis(m_station, diagnosis.Trimmed(Icd)));
        if (row.IsEmpty())
            return;
        if (diagnosis.HasColumn(OperationDate))
            row.operationDate = ShownText(diagnosis.Value(OperationDate));
        const auto saved = RowWith(m_saved, u"ICD", row.icd);
        TakeSavedText(row.icdDescription, saved, u"ICDDescription");

        const QString rvs = saved ? saved->Trimmed(u"RVS") : QString();
        // A saved procedure that the operating room has not posted is left out of the row
        const bool isDropped = !rvs.isEmpty() && !KeepsUnposted() && !RowWith(m_posted, PostedProcedure::Code, rvs);
        if (!isDropped && IsNew(rvs)) {
            row.SetProcedure(LookUpProcedure(m_station, rvs));
            TakeSavedText(row.rvsDescription, saved, u"RVSDescription");
        } else if (diagnosis.HasColumn(Rvs) && IsNew(diagnosis.Trimmed(Rvs))) {
            if (const auto brought = LookUpProcedure(m_station, diagnosis.Trimmed(Rvs)); !brought.description.isEmpty())
                row.SetProcedure(brought);
        }
        row.SetTag(isDropped && m_use == CodingUse::Editor ? CaseTag::None : SavedTag(saved));
        coding.append(row);
    }

    void AddPosted(const Row &posted)
    {
        const QString rvs = posted.Trimmed(PostedProcedure::Code);
        if (!IsNew(rvs))
            return;
        ProcedureCode procedure = LookUpProcedure(m_station, rvs);
        procedure.description = AsDescribed(m_station, posted.Text(PostedProcedure::Description));
        procedure.unit = posted.Trimmed(PostedProcedure::Unit);
        CodingRow &row = AddProcedure(procedure, RowWith(m_saved, u"RVS", rvs));
        if (m_use == CodingUse::Editor && row.tag != CaseTag::Second)
            row.shares = {WholeAmount(posted.Amount(PostedProcedure::HospitalFee)),
                          WholeAmount(posted.Amount(PostedProcedure::ProfessionalFee))};
    }

    void AddSaved(const Row &saved)
    {
        const QString rvs = saved.Trimmed(u"RVS");
        if (IsNew(rvs))
            AddProcedure(LookUpProcedure(m_station, rvs), saved);
    }

    CodingRow &AddProcedure(const ProcedureCode &procedure, const std::optional<Row> &saved)
    {
        CodingRow &row = coding.emplace_back();
        row.SetProcedure(procedure);
        TakeSavedText(row.rvsDescription, saved, u"RVSDescription");
        row.SetTag(SavedTag(saved));
        return row;
    }

    Station &m_station;
    const CodingUse m_use;
    const Result m_posted, m_saved;
};

}

Coding ReadCoding(Station &station, const QString &admission, CodingUse use, const Result &postedProcedures)
{
    return CodingReader(station, admission, use, postedProcedures).coding;
}

Coding ReadSavedCoding(Station &station, const QString &admission)
{
    return ReadCoding(station, admission, CodingUse::PlainOrder, {});    // this use leaves out no saved procedure
}

QString StoredText(const Coding &coding)
{
    QStringList lines;
    for (const CodingRow &row : coding) {
        if (!row.IsEmpty())
            lines.append(JoinedText({row.icd, row.icdDescription, row.rvs, row.rvsDescription, CaseTypeOf(row.tag)}));
    }
    return lines.join(u'\n');
}

void WriteCoding(Station &station, const QString &admission, const Coding &coding)
{
    Database &database = station.database;
    database.Query(u"DELETE FROM PATIENT_DATA..TBPATIENTDIAGNOSIS WHERE IDNUM = ?"_s, admission);
    database.Query(u"DELETE FROM STATION..tbPxICDRVS WHERE IDNUM = ?"_s, admission);
    int number = 0;
    for (const CodingRow &row : coding) {
        if (!row.icd.isEmpty()) {
            ++number;
            database.Query(u"INSERT INTO PATIENT_DATA..TBPATIENTDIAGNOSIS (IDNUM, DIAGNOSISID, ORDERNUMBER, "
                           "PRIMARYDIAGNOSIS) VALUES (?, ?, ?, ?)"_s,
                           admission, row.icd, number, number == 1 ? u"Y"_s : u"N"_s);
        }
        if (!row.IsEmpty())
            database.Query(u"INSERT INTO STATION..tbPxICDRVS (IDNUM, CASETYPE, RVS, ICD, ICDDescription, "
                           "RVSDescription) VALUES (?, ?, ?, ?, ?, ?)"_s,
                           admission, CaseTypeOf(row.tag), row.rvs, row.icd, row.icdDescription, row.rvsDescription);
    }
}

std::optional<Refusal> CheckCoding(Station &station, const Coding &coding)
{
    for (const CodingRow &row : coding) {
        if (!row.icd.isEmpty() && !LookUpDiagnosis(station, row.icd).isKnown)
            return Refusal{row.icd + u" is an invalid ICD. Please double-check the code."_s};
    }
    if (station.settings.isClearFinalDiag && !HasDiagnosis(coding))
        return FinalDiagnosisMissing();
    return std::nullopt;
}

void SaveFinalDiagnosis(Station &station, const QString &admission, const Coding &coding)
{
    WriteCoding(station, admission, coding);
    const QString text = FinalDiagnosisText(coding);
    station.database.Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET FinalDiagnosis = ? WHERE IDNum = ?"_s, text,
                           admission);
    station.database.Query(u"UPDATE STATION..tbNurseDischargeNotice SET FinalDiagnosis = ? WHERE IDNum = ?"_s, text,
                           admission);
}

Refusal FinalDiagnosisMissing()
{
    return {u"Patient's final diagnosis must be entered before discharging patient."_s, Icon::Critical};
}
