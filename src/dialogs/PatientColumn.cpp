#include "PatientColumn.h"

void SetPatientColumn(ListGrid &list, const Result &shown, int admission)
{
    for (const QString &title : {u"Name"_s, u"Patient"_s, u"PatientName"_s, u"Patient Name"_s}) {
        if (shown.HasColumn(title))
            list.SetNameColumn(shown.Column(title), admission);
    }
}
