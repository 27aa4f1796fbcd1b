#include "PastResults.h"

#include "components/results/ClinicResults.h"
#include "data/Settings.h"

namespace {

// Adds an empty column for each wanted one that the hospital's procedure does not deliver
Result WithColumns(const Result &delivered, const QStringList &wanted)
{
    QStringList columns = delivered.Columns();
    for (const QString &name : wanted) {
        if (!delivered.HasColumn(name))
            columns.append(name);
    }
    QList<QVariantList> rows;
    for (const Row &row : delivered) {
        QVariantList values;
        for (int column = 0; column < columns.size(); ++column)
            values.append(row.HasColumn(column) ? row.Value(column) : QVariant());
        rows.append(values);
    }
    return {columns, rows};
}

ResultDepartment Laboratory()
{
    ResultDepartment laboratory = ResultsOf::Laboratory(LabPrintSwitches::Ignored);
    laboratory.caption = u"&Laboratory"_s;
    laboratory.isLabTablePlain = true;
    laboratory.asksPrintRight = false;
    laboratory.background = [color = laboratory.background](const Row &result) {
        const QString section = result.Trimmed(u"SectionName");
        return section == u"CLINICAL CHEMISTRY" || section == u"MICROBIOLOGY" ? QColor() : color(result);
    };
    return laboratory;
}

ResultDepartment HeartStation(const Settings &settings)
{
    ResultDepartment heart = ResultsOf::HeartStation(HeartTab{
        .hasCodes = true, .rules = HeartRulesOfPastAdmissions(settings), .packageRules = HeartRulesOfPastPackages()});
    heart.read = [read = heart.read](Station &station, const QString &admission) {
        return WithColumns(read(station, admission), {u"ReaderID"_s, u"NsFormType"_s, u"echoclassification"_s});
    };
    heart.asksPrintRight = false;
    return heart;
}

// Each button shows the result as a blood gas, the only one that has a form here, also at QRHC
ResultDepartment Pulmonary(const Settings &settings)
{
    ResultDepartment pulmonary = ResultsOf::Pulmonary(settings);
    pulmonary.asksPrintRight = false;
    for (ResultDepartment::Button &view : pulmonary.buttons) {
        view.run = [](const ResultViewing &viewing, const Row &result) {
            return ViewBloodGas(viewing, result.Trimmed(u"TRANS. NO."), result.Text(u"FormType"));
        };
    }
    return pulmonary;
}

}

QList<ResultDepartment> ResultDepartmentsOfPastAdmission(const Settings &settings)
{
    QList departments{ResultsOf::Ultrasound(settings), ResultsOf::CtScan(settings), Laboratory(),
                      HeartStation(settings),          Pulmonary(settings),         ResultsOf::Mri()};
    for (ResultDepartment &department : departments)
        department.isReadAtEachSwitch = true;
    departments.prepend(ResultsOf::Xray(settings));    // frmDischargeViewing reads this list again itself
    return departments;
}
