#pragma once

#include "OrderList.h"
#include "dialogs/RequestGate.h"
#include "platform/database/Result.h"

// A department whose examinations are ticked in a list or typed into the request window.
struct Department {
    QString code;
    QString catalogueQuery = {};    // reads the examinations for the list; without one they can only be typed
    RequestGate gate;

    // Of the request window, where examinations are typed
    QString requestCaption;
    // Whether typed codes are looked up in the department's own catalogue, and not among the hospital's other revenue.
    // There is no default, so that each department says it.
    bool isTypedFromCatalogue;
    bool needsReason = false;         // where the hospital asks for reasons
    bool hasOpenQuantity = false;     // the quantity can be typed also where only 1 is allowed
    QString maxQuantityQuery = {};    // reads how many of an examination may be requested; without it only 1

    bool hasPrices = true;                // false where the department prices its requests later
    QString fixedRateQuery = {};          // reads the price for patients with a fixed rate
    QString fixedRatePatientType = {};    // the type under which their rate class is looked up; empty for their own

    // Of the window with its list. Laboratory, x-ray and ultrasound have theirs on the chart, and a search button
    // beside it.
    QString window = {};
    QString caption = {};
    QString list = {};
    RequestGate searchGate = {};    // behind that button, in place of "gate"
};

const Department &Laboratory();
const Department &Xray();
const Department &Ultrasound();

// Any department but these three. One that the program does not know is called by this name.
Department OtherDepartment(const QString &code, const QString &name = {});

// Any department at all
Department FindDepartment(const QString &code);

Result ReadOtherDepartments(Station &station);    // RevenueID, ItemName

// The examinations that the department offers now, in the order of their descriptions
QList<CatalogueExam> ReadCatalogue(Station &station, const Department &department);

// The price of one examination that is ticked in a list; nothing where the department sets it later. For a typed one
// see GetRequestedExamPrice.
std::optional<Money> GetExamAmount(Station &station, const Patient &patient, const Department &department,
                                   const CatalogueExam &exam);
