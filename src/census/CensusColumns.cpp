#include "CensusColumns.h"

#include "Census.h"
#include "data/Station.h"

QList<GridColumn> CensusColumns(const Settings &settings)
{
    using namespace CensusColumn;
    QList<GridColumn> columns{
        ShownIf(settings.PendingLegend || settings.EnableNewPrecaution, {ColumnKey::Marker, {}, ColumnStyle::Mark}),
        {Admission, u"ADM. #"_s},
        {LastName, u"LastName"_s},
        {FirstName, u"FirstName"_s},
        {MiddleName, u"MiddleName"_s},
        {Admitted, u"Admission Date"_s},
        {Discharged, u"Discharged Date"_s},
        {Billed, u"Billing Date"_s},
        {Room, u"Room ID"_s},
        {BirthDate, u"Birth Date"_s, ColumnStyle::Day},
        {Sex, u"Sex"_s},
        {HospitalNumber, u"Hosp. #"_s},
        {CensusColumn::Doctor, u"Attending Doctor"_s, ColumnStyle::Rest}};
    const QString hidden = settings.HideColumnsPatientListGrid;    // by their positions in the result
    for (GridColumn &column : columns) {
        const int position = column.key.PositionIn({});
        if (position != ColumnKey::Marker && hidden.mid(position, 1) == u"1")
            column.isShown = false;
    }
    for (int column = FirstOfTheHospital; column < hidden.size(); ++column) {
        if (hidden[column] == u'1')
            columns.append(ShownIf(false, {column}));
    }
    columns.append(FurtherColumns(FirstOfTheHospital));
    if (settings.PendingLegend)
        columns.append(ShownIf(false, {HasPending}));    // the marker says it
    return columns;
}

QList<GridColumn> NewAdmissionColumns()
{
    using namespace NewAdmissionColumn;
    return {{Admission, u"Adm#"_s},
            {HospitalNumber, u"Hosp#"_s},
            {PatientName, u"Patient"_s},
            {Admitted, u"Admission Date"_s},
            {Room, u"Room#"_s}};
}

QList<GridColumn> MaintainedRoomColumns()
{
    using namespace MaintainedRoomColumn;
    return {{Room, u"Room ID"_s},
            {PatientName, u"Patient Name"_s},
            {Admitted, u"Admission Date"_s},
            {Discharged, u"Discharged Date"_s},
            {Admission, u"ADM. #"_s},
            {HospitalNumber, u"Hosp. #"_s},
            {Sex, u"Sex"_s},
            {BirthDate, u"Birth Date"_s, ColumnStyle::Day}};
}
