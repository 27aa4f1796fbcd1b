// An item found and priced among 20,000, and a slip of 30 lines posted, on the embedded hospital.

#include "Bench.h"
#include "Trial.h"
#include "app/TrialHospital.h"
#include "charges/posting/ChargeRules.h"
#include "components/Numbers.h"
#include "components/PatientSearch.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QCoreApplication>
#include <QTemporaryDir>

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    const QTemporaryDir folder;
    EmbeddedDatabase database(
        TrialHospitalFile(QCoreApplication::applicationDirPath() + u"/database"_s, folder.path()));
    Station station{database, {}, LoadSettings(database), u"3W"_s, {}};
    station.settings.UseNewNurseMarkUp = false;    // it would open a dialog
    const Patient patient = RequirePatient(station, Trial::Ordinary);
    database.Query(uR"(
        DECLARE @no int = 30000, @code varchar(10);
        WHILE @no < 50000 BEGIN
            SET @code = CONVERT(varchar(10), @no);
            INSERT INTO INVENTORY..tbInvMaster (ItemID, ItemName) VALUES (@code, 'SUPPLY ' + @code);
            INSERT INTO INVENTORY..tbInvent (LocationID, ItemID, OnHand, SellingPriceIn) VALUES ('21', @code, 100, 5);
            INSERT INTO BUILD_FILE..tbCoOtherRevenue (OtherSectionID, OtherRevenueID, OtherRevenue, Status, RateA)
            VALUES ('NS', @code, 'SERVICE ' + @code, 'A', 5);
            SET @no = @no + 1;
        END)"_s);

    QList<ChargeLine> lines;
    const SheetRules rules = ChargeRules(station, ChargeMode::Ward, lines);
    const auto lookUp = [&](const QString &department, int code) {
        ChargeLine line{.department = department};
        CellEntry entry{station, nullptr, patient, lines, line, QString::number(code), true};
        const auto serves = [&](const ItemCatalogue &catalogue) { return catalogue.serves(department); };
        RunSteps(std::ranges::find_if(rules.catalogues, serves)->steps, entry);
        return line;
    };
    for (const QString &department : {u"CS"_s, u"NS"_s})
        std::printf("an item of %s found and priced in %.1f ms\n", qPrintable(department),
                    Microseconds(3, [&] { lookUp(department, 41234).price.value(); }) / 1000);

    for (int line = 0; line < 30; ++line) {
        lines.append(lookUp(line % 3 == 0 ? u"NS"_s : u"CS"_s, 40000 + line));
        lines.last().knownPosting = u"12/31/2099 12:00:00 AM"_s;    // the slip is posted more than once
    }
    const double posting = Microseconds(1, [&] {
        const QString number = DrawNumber(station, NumberFor::ChargeSlip);
        Transaction change(database);
        BeginSave(station, patient, ChargeTests(station, patient, ChargeMode::Ward));
        PostCharges(station, patient, ChargeMode::Ward, lines, number, u"NURSE1"_s);
        change.Commit();
    });
    std::printf("a slip of 30 lines posted in %.1f ms\n", posting / 1000);
}
