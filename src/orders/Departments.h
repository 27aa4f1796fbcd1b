#pragma once

#include "OrderList.h"
#include "dialogs/RequestGate.h"
#include "platform/database/Result.h"

// A department whose examinations are ticked in a list or typed into the request window.
struct Department {
    QString code;
    QString catalogue = {};    // reads its examinations; without one they can only be typed
    RequestGate gate;
    QString requestCaption;    // of the request window

    // Of one request
    bool isTypedFromCatalogue;       // or from the hospital's other revenue; each department has to say it
    bool needsReason = false;        // if the hospital asks for reasons
    bool hasOpenQuantity = false;    // also of an examination of which only one is taken
    QString maxQuantity = {};        // reads how many of an examination are taken; without it only one

    bool hasPrices = true;       // or the department prices its examinations itself
    QString fixedRate = {};      // reads the price for patients with a fixed rate
    QString patientType = {};    // as which these are looked for; empty for their own

    // Of its window; laboratory, x-ray and ultrasound have their lists on the chart
    QString window = {};
    QString caption = {};
    QString list = {};
    RequestGate searchGate = {};    // before their request window
};

const Department &Laboratory();
const Department &Xray();
const Department &Ultrasound();

// One that the program does not know goes by the hospital's name for it
Department OtherDepartment(const QString &code, const QString &name = {});

// Any of them
Department FindDepartment(const QString &code);

Result ReadOtherDepartments(Station &station);    // RevenueID, ItemName

// What the department offers now, by description
QList<CatalogueExam> ReadCatalogue(Station &station, const Department &department);

std::optional<Money> GetExamAmount(Station &station, const Patient &patient, const Department &department,
                                   const CatalogueExam &exam);
