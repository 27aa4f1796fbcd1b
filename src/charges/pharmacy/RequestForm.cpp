#include "RequestForm.h"

#include "data/DepartmentCodes.h"
#include "data/Station.h"
#include "orders/OrderList.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

// The paper has no column for STAT, so it stands before the remarks
QString RemarksWithStat(const QString &remarks)
{
    return remarks.isEmpty() || IsStatRemark(remarks) ? u"STAT"_s : u"STAT, "_s + remarks;
}

}

Report FillRequestForm(const Patient &patient, const RequestForm &form)
{
    QVariantList lines;
    for (const RequestLine &line : form.lines) {
        lines.append(QVariantHash{
            {u"Code"_s, line.code},
            {u"Description"_s, line.description},
            {u"Frequency"_s, line.dosage},
            {u"Quantity"_s, PlainNumber(line.quantity.value_or(0))},
            {u"IsStat"_s, line.isStat},
            {u"Remarks"_s, line.isStat ? RemarksWithStat(line.remarks) : line.remarks},
        });
    }
    Report report{u"PHCSRequest"_s,
                  {
                      {u"IsPharmacy"_s, form.department == Dept::Pharmacy},
                      {u"IsDuplicate"_s, form.isDuplicate},
                      {u"Account"_s, patient.account},
                      {u"Requested"_s, form.requested},
                      {u"Nurse"_s, form.nurse},
                      {u"UserName"_s, form.printedBy.name},
                      {u"UserID"_s, form.printedBy.id},
                      {u"Lines"_s, lines},
                  }};
    AddPatient(report, patient);
    return report;
}

Result ListRequestTransactions(Station &station, const QString &admission, const QString &department)
{
    constexpr int transactions = 1;
    return station.database.Call(u"STATION..GetRequestByRevenueID"_s, department, admission, transactions);
}

QList<RequestLine> ListRequestItems(Station &station, const QString &admission, const QString &department,
                                    const QString &key)
{
    enum { Code, Description, Frequency, Quantity, Remarks };
    constexpr int itemsOfOne = 0;
    QList<RequestLine> lines;
    for (const Row &item :
         station.database.Call(u"STATION..GetRequestByRevenueID"_s, department, admission, itemsOfOne, key)) {
        lines.append({.code = item.Trimmed(Code),
                      .description = item.Trimmed(Description),
                      .dosage = item.Trimmed(Frequency),
                      .quantity = item.Number(Quantity),
                      .remarks = item.Trimmed(Remarks)});
    }
    return lines;
}
