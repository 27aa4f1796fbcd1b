#pragma once

#include "OrderList.h"
#include "dialogs/RequestGate.h"

// A department whose examinations are ordered from a list.
struct Department {
    QString code;
    QString catalogue;    // reads its examinations
    RequestGate gate;

    bool hasPrices = true;       // or the department prices its examinations itself
    QString fixedRate = {};      // reads the price for patients with a fixed rate
    QString patientType = {};    // as which these are looked for; empty for their own

    // Of its window; laboratory, x-ray and ultrasound have their lists on the chart
    QString window = {};
    QString caption = {};
    QString list = {};
};

const Department &Laboratory();
const Department &Xray();
const Department &Ultrasound();

// Null for a department that has no window to order from
const Department *FindOtherDepartment(const Station &station, const QString &code);

// What the department offers now, by description
QList<CatalogueExam> ReadCatalogue(Station &station, const Department &department);

std::optional<Money> GetExamAmount(Station &station, const Patient &patient, const Department &department,
                                   const CatalogueExam &exam);
