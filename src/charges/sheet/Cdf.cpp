#include "Cdf.h"

#include "data/DepartmentCodes.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

enum class BillGroup { Charge, Deduction, Ignored };

QString TrimUpper(const Row &row, QStringView column)
{
    return row.Trimmed(column).toUpper();
}

BillGroup GroupOf(const Row &row)
{
    static const QStringList deductions = u"CP Z1 Z2 Z3 Z4 Z5 PY Z6 CD Z7 PP Z8 QF"_s.split(u' ');
    static const QStringList charges = u"X1 RA X2 PH PC X3 CS CC NS X4 OR OS RM X5 X6 X7 DI KS X8 XR US CT X9 NU Y1 LB "
                                       "Y2 PT Y3 NE Y4 EL HS Y5 PA Y6 PN MD"_s.split(u' ');
    static const QStringList socialService = u"SS1 SS2 SS3 SS4"_s.split(u' ');

    const QString revenue = TrimUpper(row, u"RevenueID");
    if (charges.contains(revenue))
        return BillGroup::Charge;
    if (deductions.contains(revenue) || socialService.contains(TrimUpper(row, u"ItemID")))
        return BillGroup::Deduction;
    if (revenue == u"SS")
        return BillGroup::Ignored;
    return TrimUpper(row, u"DrCr") != u"P" && TrimUpper(row, u"LGRP") == u"D" ? BillGroup::Deduction
                                                                              : BillGroup::Charge;
}

Result ReadBill(Station &station, const Patient &patient)
{
    if (patient.IsOutPatient())
        return station.database.Call(u"BILLING..sp_billing_search_for_patient_transactions_Kidney_Consolidated"_s,
                                     u""_s, patient.admission);
    return station.database.Call(u"BILLING..sp_billing_search_for_patient_transactions_Kidney"_s, patient.admission,
                                 u""_s);
}

Money Absolute(Money amount)
{
    return qMax(amount, -amount);
}

}

CdfPosition ComputeCDFBalance(Station &station, const Patient &patient)
{
    CdfPosition position;
    Money charges, deductions;
    for (const Row &row : ReadBill(station, patient)) {
        if (const BillGroup group = GroupOf(row); group != BillGroup::Ignored)
            (group == BillGroup::Charge ? charges : deductions) += row.Amount(u"Amount");
        if (TrimUpper(row, u"RevenueID") == Dept::CdfUsed)
            position.PaidCDF += row.Amount(u"Amount");
    }
    position.HospBill = charges - Absolute(deductions);

    for (const Row &fund : station.database.Query(
             u"SELECT Amount FROM BILLING..tbParsCDFTransaction WHERE HospNum = ?"_s, patient.hospitalNumber)) {
        position.hasFund = true;
        position.TotalCDF += fund.Amount(u"Amount");
    }

    const Result utilized = station.database.Call(u"BILLING..sp_Pars_Get_UtilizedCDF"_s, patient.hospitalNumber);
    const Money used = utilized.IsEmpty() ? Money() : qMax(utilized.First().Amount(u"Amount"), Money());
    position.PaidCDF += position.PaidCDF < Money() ? -used : used;
    position.CDFBalance = position.TotalCDF - Absolute(position.PaidCDF);
    position.NetHospBill = position.HospBill - position.CDFBalance;
    return position;
}
