#include "ClinicalSummary.h"

#include "components/Confinements.h"
#include "components/PatientSearch.h"
#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "platform/text/Formats.h"
#include "platform/text/RichText.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

#include <QScopeGuard>
#include <QTextCursor>
#include <QTextDocument>

namespace {

struct Style {
    QStringView font;
    int size;
    Qt::GlobalColor color;
    bool isItalic = false;
};

constexpr Style spacer{u"Arial", 14, Qt::blue};
constexpr Style italicSpacer{u"Arial", 14, Qt::blue, true};
constexpr Style rule{u"Arial", 14, Qt::black};
constexpr Style titleIndent{u"Courier New", 5, Qt::blue};    // blanks as narrow as the title's script has them
constexpr Style title{u"Monotype Corsiva", 14, Qt::blue};
constexpr Style label{u"Courier New", 10, Qt::blue};
constexpr Style value{u"Courier New", 10, Qt::black};
constexpr Style factLabel{u"Courier New", 10, Qt::blue, true};
constexpr Style factValue{u"Arial", 8, Qt::black};
constexpr Style heading{u"Arial", 10, Qt::blue, true};
constexpr Style table{u"Courier New", 8, Qt::black};
constexpr Style examination{u"Arial", 8, Qt::blue};
constexpr Style interpretation{u"Arial", 8, Qt::black};
constexpr Style warning{u"Arial", 12, Qt::darkRed};

void AppendClinicalText(QTextCursor &end, const QString &text, const Style &style)
{
    QTextCharFormat format;
    format.setFontFamilies({style.font.toString()});
    format.setFontStyleHint(style.font.startsWith(u"Courier") ? QFont::TypeWriter : QFont::SansSerif);
    format.setFontPointSize(style.size);
    format.setFontItalic(style.isItalic);
    format.setForeground(QColor(style.color));
    end.insertText(text, format);
}

QString Spaces(qsizetype count)
{
    return QString(qMax(0, count), u' ');
}

// With blanks up to the width. A longer text is not cut: it pushes the rest of its line to the right.
QString Padded(const QString &text, int width)
{
    return text.trimmed().size() < width ? text.trimmed().leftJustified(width) : text;
}

// Centred in 80 columns, rounding half to even
void AppendCentred(QTextCursor &end, const QString &text)
{
    const QString trimmed = text.trimmed();
    AppendClinicalText(end, Spaces(std::lrint(40 - trimmed.size() / 2.0)) + trimmed + u'\n', value);
}

// An out-patient has one diagnosis, the final one
QString AdmittingDiagnosis(const Patient &patient)
{
    return patient.IsOutPatient() ? QString() : patient.admittingDiagnosis;
}

struct Fact {
    QString label;
    QString value;
};

void AppendLine(QTextCursor &end, const QList<Fact> &facts)
{
    for (const Fact &fact : facts) {
        AppendClinicalText(end, (&fact == &facts.first() ? u""_s : u" "_s) + fact.label, label);
        AppendClinicalText(end, u' ' + fact.value, value);
    }
    AppendClinicalText(end, u"\n"_s, value);
}

void AppendPerson(QTextCursor &end, const Patient &patient)
{
    AppendLine(end,
               {{u"Lastname   :"_s, Padded(patient.lastName, 15)},
                {u"Age         :"_s, Padded(patient.age, 10)},
                {u"Admission Number :"_s, patient.admission}});
    AppendLine(end,
               {{u"Firstname  :"_s, Padded(patient.firstName, 15)},
                {u"Sex         :"_s, Padded(SexName(patient.sex), 10)},
                {u"Hospital Number  :"_s, patient.hospitalNumber}});
    AppendLine(end,
               {{u"Middlename :"_s, Padded(patient.middleName, 15)},
                {u"Civil Status:"_s, Padded(patient.civilStatus, 10)},
                {u"Room/Ward Number :"_s, patient.ShownRoom()}});
    AppendLine(end, {{u"Birthdate  :"_s, DateText(patient.birthDate)}});
    AppendClinicalText(end, QString(57, u'_') + u'\n', rule);
    AppendClinicalText(end, u"\n"_s, spacer);
}

void AppendStay(QTextCursor &end, const Patient &patient)
{
    const Fact facts[] = {
        {u"Date Admitted        :"_s, DateText(patient.admitted.date())},
        {u"Date Discharged      :"_s, DateText(patient.discharged.date())},
        {u"Attending Physician  :"_s, patient.attendingDoctor1.CompleteName},
        {u"Admitting Doctor     :"_s, patient.admittingDoctor.CompleteName},
        {u"Admitting Diagnosis  :"_s, AdmittingDiagnosis(patient)},
        {u"Chief Complaints     :"_s, patient.chiefComplaint},
        {u"Final Diagnosis      :"_s, patient.finalDiagnosis},
    };
    for (const Fact &fact : facts) {
        AppendClinicalText(end, fact.label, factLabel);
        AppendClinicalText(end, Spaces(5) + fact.value + u'\n', factValue);
    }
    AppendClinicalText(end, u"\n"_s, italicSpacer);
}

QString MedicineLine(const QString &date, const QString &drug, const QString &dosage, const QString &quantity)
{
    return Padded(date, 14) + Spaces(3) + Padded(drug, 45) + Spaces(5) + Padded(dosage, 25) + Spaces(5)
        + Padded(quantity, 5);
}

void AppendMedicines(QTextCursor &end, const Result &medicines)
{
    if (!medicines.IsEmpty()) {
        AppendClinicalText(end, u"Medications :\n"_s, heading);
        AppendClinicalText(end, Spaces(7) + MedicineLine(u"Rx Date"_s, u"Brand Name"_s, u"Dosage"_s, u"Qty"_s), table);
    }
    AppendClinicalText(end, u"\n"_s, heading);
    for (const Row &row : medicines) {
        AppendClinicalText(end,
                           MedicineLine(ShownText(row.Value(u"TransDate")), row.Text(u"DrugName"), row.Text(u"Dosage"),
                                        ShownText(row.Value(u"Quantity")))
                               + Spaces(2) + u'\n',
                           table);
    }
}

void AppendExaminations(QTextCursor &end, const QString &name, const Result &examinations)
{
    if (!examinations.IsEmpty())
        AppendClinicalText(end, name + u" :\n"_s, heading);
    for (const Row &row : examinations) {
        AppendClinicalText(
            end, Spaces(10) + row.Text(u"Examination") + u' ' + ShownText(row.Value(u"ExamDate")) + u'\n', examination);
        AppendClinicalText(end, RichTextAsPlain(row.Text(u"Interpretation")) + u"\n\n"_s, interpretation);
    }
}

QVariantList PrintedExaminations(const Result &examinations)
{
    QVariantList lines;
    for (const Row &row : examinations) {
        lines.append(QVariantHash{{u"Examination"_s, row.Value(u"Examination")},
                                  {u"ExamDate"_s, row.Value(u"ExamDate")},
                                  {u"Interpretation"_s, RichTextAsHtml(row.Text(u"Interpretation"))}});
    }
    return lines;
}

}

void WriteClinicalSummary(Station &station, const QString &admission, QTextDocument &document,
                          const std::function<void(double share)> &advance)
{
    document.clear();
    QTextCursor end(&document);
    AppendClinicalText(end, u"\n"_s, spacer);
    AppendCentred(end, station.settings.HospitalName);
    AppendCentred(end, station.settings.HospitalAddress);
    AppendClinicalText(end, Spaces(62), titleIndent);
    AppendClinicalText(end, u"Clinical Summary\n"_s, title);
    AppendClinicalText(end, u"\n"_s, spacer);

    auto sayIncomplete = qScopeGuard([&end] { AppendClinicalText(end, u"This summary is incomplete."_s, warning); });
    if (const auto patient = FindPatient(station, admission)) {
        AppendPerson(end, *patient);
        AppendStay(end, *patient);
    }
    advance(0.2);
    AppendMedicines(end, GetConfinementMedicines(station, admission));
    AppendClinicalText(end, u"\n"_s, italicSpacer);
    advance(0.4);
    AppendExaminations(end, u"Xray Examinations"_s, GetConfinementExaminations(station, admission, Dept::Xray));
    AppendClinicalText(end, u"\n"_s, italicSpacer);
    advance(0.6);
    AppendExaminations(end, u"Ultrasound Examinations"_s,
                       GetConfinementExaminations(station, admission, Dept::Ultrasound));
    AppendClinicalText(end, u"\n"_s, italicSpacer);
    advance(0.8);
    AppendExaminations(end, u"CT-Scan Examinations"_s, GetConfinementExaminations(station, admission, Dept::CtScan));
    sayIncomplete.dismiss();
}

Report ClinicalSummaryReport(Station &station, const QString &admission)
{
    const Patient patient = RequirePatient(station, admission);
    const auto examinations = [&](const QString &department) {
        return PrintedExaminations(GetConfinementExaminations(station, admission, department));
    };

    Report report{u"Clinical_Summary"_s};
    AddPatient(report, patient);
    report.values.insert({
        {u"Discharged"_s, DateTimeText(patient.discharged)},
        {u"AdmittingDoctor"_s, patient.admittingDoctor.CompleteName},
        {u"AdmittingDiagnosis"_s, AdmittingDiagnosis(patient)},
        {u"ChiefComplaint"_s, patient.chiefComplaint},
        {u"FinalDiagnosis"_s, patient.finalDiagnosis},
        {u"PrintedBy"_s, station.user.employeename},
    });
    report.AddRows(u"Medicines"_s, GetConfinementMedicines(station, admission));
    report.values.insert(u"Xrays"_s, examinations(Dept::Xray));
    report.values.insert(u"Ultrasounds"_s, examinations(Dept::Ultrasound));
    report.values.insert(u"CtScans"_s, examinations(Dept::CtScan));
    return report;
}
