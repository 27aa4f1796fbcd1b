#pragma once

#include "Departments.h"
#include "frmRemarks.h"

struct CheckedExam {
    QList<CatalogueExam> members;    // of a laboratory profile
    QString knownProcessing;         // see RepeatCheck
};

// The checks that concern one examination, however it was chosen, against what waits in these lists. Nothing when the
// nurse has been told why not.
std::optional<CheckedExam> CheckExam(Station &station, QWidget *parent, const Patient &patient,
                                     const CatalogueExam &exam, const QList<const OrderList *> &lists);

// What the new profile replaces makes room for it. Told behind the dialog for the remarks, whose Enter would otherwise
// close this message, and make the next examination a remark.
void TellOfReplaced(QWidget *parent, const OrderLine &profile, const QList<const OrderList *> &lists);

// One hospital's heart station wants to know who will read the first examination of a request
bool WantsReader(const Station &station, const Department &department);

// Takes an examination into the order list, after the checks that concern it alone and with what the nurse enters for
// the department. False when it was refused or she thought better of it; the list is then as it was.
bool OrderExam(Station &station, QWidget *parent, const Patient &patient, const Department &department,
               OrderList &orders, const frmRemarks::Subject &subject);
