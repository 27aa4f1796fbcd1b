#include "Checklist.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

namespace {

QVariantList PrintedFields(const FieldLine &fields, const FormRecord &record)
{
    QVariantList printed;
    for (const ChecklistField &field : fields) {
        printed.append(
            QVariantHash{{u"Label"_s, field.label}, {u"Text"_s, record.Text(field.place)}, {u"Unit"_s, field.unit}});
    }
    return printed;
}

QVariantList PrintedLines(const QList<FieldLine> &lines, const FormRecord &record)
{
    QVariantList printed;
    for (const FieldLine &line : lines)
        printed.append(QVariantHash{{u"Fields"_s, PrintedFields(line, record)}});
    return printed;
}

QVariantHash PrintedItem(const ChecklistItem &item, const FormRecord &record)
{
    const auto isTicked = [&record](int index) { return record.Text(LetterPlace(index)) == u"Y"; };
    // Of two stored ticks the later one holds, as in the window
    const auto isChosen = [&](int index) { return isTicked(index) && (index % 2 == 1 || !isTicked(index + 1)); };
    return {{u"Label"_s, item.label.trimmed()},
            {u"IsIndented"_s, item.label.startsWith(u' ')},
            {u"IsHeading"_s, item.IsHeading()},
            {u"IsAsked"_s, item.yes.has_value()},
            {u"IsYes"_s, item.yes && isChosen(*item.yes)},
            {u"IsNo"_s, item.yes && isChosen(item.No())},
            {u"Remark"_s, item.remark ? record.Text(RemarkPlace(*item.remark)) : QString()},
            {u"Lines"_s, PrintedLines(item.lines, record)}};
}

}

Place LetterPlace(int index)
{
    return {u"YesNo"_s, index};
}

Place RemarkPlace(int index)
{
    return {u"Remarks"_s, index};
}

FormRecord ReadChecklist(Station &station, const Checklist &form, const QString &admission)
{
    return {form.columns, station.database.Query(u"SELECT * FROM %1 WHERE IDNum = ?"_s.arg(form.table), admission)};
}

void SaveChecklist(Station &station, const Checklist &form, const QString &admission, const FormRecord &record,
                   const QString &userId)
{
    station.database.CallWith(form.procedure, QVariantList{admission} + record.Values() + QVariantList{userId});
}

void DeleteChecklist(Station &station, const Checklist &form, const QString &admission)
{
    station.database.Query(u"DELETE FROM %1 WHERE IDNum = ?"_s.arg(form.table), admission);
}

Report ChecklistReport(const Checklist &form, const Patient &patient, const FormRecord &record)
{
    QVariantList items;
    for (const ChecklistItem &item : form.left + form.right)
        items.append(PrintedItem(item, record));
    Report report{form.report,
                  {{u"Head"_s, PrintedLines({form.doctors, form.schedule, form.operation}, record)},
                   {u"ItemsTitle"_s, form.itemsTitle},
                   {u"RemarksTitle"_s, form.remarksTitle},
                   {u"Items"_s, items},
                   {u"Medicines"_s, PrintedLines(form.medicines, record)},
                   {u"Signatures"_s, PrintedFields(form.signatures, record)},
                   {u"Anesthesiologist"_s, record.Text({u"Anesthesiologist"_s})},
                   {u"DocumentCode"_s, form.documentCode}}};
    AddPatient(report, patient);
    return report;
}
