#pragma once

#include "Departments.h"
#include "frmRemarks.h"

struct CheckedExam {
    QList<CatalogueExam> members;    // what it consists of, if it is a laboratory profile
    QString knownProcessing;         // see RepeatCheck
};

// Checks whether an examination may be ordered, however it was chosen. It is refused while the patient's request for it
// is pending, and where a profile in these lists includes it; when it was processed today, the nurse is asked. Nothing
// when it is not to be ordered; she then knows why.
std::optional<CheckedExam> CheckExam(Station &station, QWidget *parent, const Patient &patient,
                                     const CatalogueExam &exam, const QList<const OrderList *> &lists);

// Tells the nurse which ordered examinations the new profile includes. This must come after the dialog for the remarks:
// before it, the Enter that she means for that dialog would close this message, and the next examination that she types
// would become a remark.
void TellOfReplaced(QWidget *parent, const OrderLine &profile, const QList<const OrderList *> &lists);

// Whether the department asks who will read the first examination of a request, as one hospital's heart station does
bool WantsReader(const Station &station, const Department &department);

// Checks an examination, asks the nurse what the department must know, and adds it to the order list. False when it was
// refused, or she has given it up; the list is then as it was.
bool OrderExam(Station &station, QWidget *parent, const Patient &patient, const Department &department,
               OrderList &orders, const frmRemarks::Subject &subject);
