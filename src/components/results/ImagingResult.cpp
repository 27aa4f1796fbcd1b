#include "ImagingResult.h"

#include "components/PatientSearch.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/RichText.h"
#include "window/ReportPatient.h"

namespace Imaging {

const ImagingSection Xray{.title = u"X-RAY SECTION"_s,
                          .caption = u"Xray Result"_s,
                          .readingQuery = u"SELECT Interpretation FROM RADIOLOGY..tbXRResult WHERE RequestNum = ?"_s,
                          .kind = 1};
const ImagingSection CtScan{.title = u"C.T. SCAN SECTION"_s,
                            .caption = u"CTSCAN Result"_s,
                            .readingQuery = u"SELECT Interpretation FROM RADIOLOGY..tbCTResult WHERE RequestNum = ?"_s,
                            .kind = 2};
const ImagingSection Ultrasound{.title = u"ULTRASOUND SECTION"_s,
                                .caption = u"ULTRASOUND Result"_s,
                                .readingQuery
                                = u"SELECT Interpretation FROM RADIOLOGY..tbUlResult WHERE RequestNum = ?"_s,
                                .kind = 3};
const ImagingSection Mri{.title = u"MAGNETIC RESONANCE IMAGING"_s,
                         .caption = u"MRI Result"_s,
                         .readingQuery = u"SELECT Interpretation FROM RADIOLOGY..tbMRIResult WHERE RequestNum = ?"_s,
                         .lookup = u"STATION..sp_Nurse_GetMRI_Result"_s,
                         .staging = u"RADIOLOGY..spMRI_ResultPrint"_s,
                         .form = u"MRIResult"_s};
const ImagingSection WomensCentre{.title = u"CENTER FOR WOMEN"_s,
                                  .caption = u"Center for Women Result"_s,
                                  .readingQuery
                                  = u"SELECT Interpretation FROM RADIOLOGY..tbobulresult WHERE RequestNum = ?"_s,
                                  .lookup = u"STATION..sp_Nurse_GetWC_Result"_s,
                                  .staging = u"RADIOLOGY..spWC_ResultPrint"_s};

}

namespace {

// Where the radiology's staging differs from that of MRI and the women's center
struct StagedValues {
    QString sex, resultNumber, telephone;
    QVariantList last;
};

StagedValues OfRadiology(const Patient &patient, const Row &result)
{
    return {.sex = patient.sex,
            .resultNumber = result.Trimmed(u"XrayNum"),
            .telephone = result.Trimmed(u"TelNum"),
            .last = {result.Trimmed(u"Radiologist2"), result.Trimmed(u"Remarks"), u""_s, result.Trimmed(u"RadCode"),
                     result.Trimmed(u"Radiologist3"), result.Trimmed(u"Radiologist4")}};
}

// These procedures expect three fixed words where they have no value
StagedValues OfOtherImaging(const Patient &patient, const Row &result)
{
    return {.sex = SexName(patient.sex),
            .resultNumber = u"CTNUM"_s,
            .telephone = u"TELNO"_s,
            .last = {result.Text(u"RadCode2"), u"Remarks"_s}};
}

void Stage(Station &station, const Patient &patient, const ImagingSection &section, const ImagingExam &exam,
           const Row &result)
{
    const QString &user = station.user.EmployeeCode;
    const StagedValues own = section.IsRadiology() ? OfRadiology(patient, result) : OfOtherImaging(patient, result);
    if (section.IsRadiology()) {
        station.database.Query(u"DELETE FROM RADIOLOGY..tbRadioResult WHERE UserID = ? AND AdmNum = ?"_s, user,
                               patient.admission.trimmed());
    }
    const QVariantList first{patient.name,
                             patient.hospitalNumber,
                             patient.attendingDoctor1.CompleteName,
                             exam.name,
                             patient.civilStatus,
                             patient.age,
                             own.sex,
                             patient.admission,
                             own.resultNumber,
                             patient.room,
                             exam.date,
                             result.Text(u"Interpretation"),
                             exam.reader,
                             patient.address,
                             own.telephone,
                             result.Text(u"XrayNum"),
                             result.Text(u"ControlNum"),
                             user};
    station.database.CallWith(section.staging, first + own.last);
}

QVariantList Radiologists(const ImagingSection &section, const ImagingExam &exam, const Row &result)
{
    QStringList names{exam.reader.trimmed()};
    if (section.IsRadiology())
        names << result.Trimmed(u"Radiologist2") << result.Trimmed(u"Radiologist3") << result.Trimmed(u"Radiologist4");
    names.removeIf([](const QString &name) { return name.isEmpty() || name == u","; });
    return QVariant(names).toList();
}

}

QString ReadInterpretation(Station &station, const ImagingSection &section, const QString &request)
{
    return request.isEmpty() ? QString() : station.database.Value(section.readingQuery, request).toString();
}

std::optional<Report> StageImagingResult(Station &station, const Patient &patient, const ImagingSection &section,
                                         const ImagingExam &exam)
{
    if (exam.request.isEmpty())
        return {};
    const Result found = section.IsRadiology() ? station.database.Call(section.lookup, exam.request, section.kind)
                                               : station.database.Call(section.lookup, exam.request);
    if (found.IsEmpty())
        return {};
    const Row result = found.First();
    Stage(station, patient, section, exam, result);

    Report report{section.form,
                  {{u"Section"_s, section.title},
                   {u"Exam"_s, exam.name},
                   {u"Date"_s, exam.date},
                   {u"XrayNum"_s, result.Trimmed(u"XrayNum")},
                   {u"ControlNum"_s, result.Trimmed(u"ControlNum")},
                   {u"Interpretation"_s, RichTextAsHtml(result.Text(u"Interpretation"))},
                   {u"Remarks"_s, section.IsRadiology() ? result.Trimmed(u"Remarks") : QString()},
                   {u"Verifier"_s, section.form == Imaging::Mri.form ? result.Trimmed(u"Encoder") : QString()},
                   {u"Radiologists"_s, Radiologists(section, exam, result)}}};
    AddPatient(report, PatientNow(station, patient));
    return report;
}
