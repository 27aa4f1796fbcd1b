#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "TrialItems.h"
#include "components/CodeSearch.h"
#include "components/Drugs.h"
#include "data/DepartmentCodes.h"
#include "data/Rates.h"
#include "dialogs/frmSearch.h"

#include <QTest>

namespace {

// The next list must offer these codes; the nurse picks a row, or none
void ExpectList(const QStringList &codes, std::optional<int> pick = {})
{
    WhenAsked<frmSearch>([=](QWidget &picker) {
        const ListGrid &list = Find<ListGrid>(picker, u"mshResult"_s);
        QStringList offered;
        for (int row = 0; row < list.Count(); ++row)
            offered.append(list.Record(row).Trimmed(0));
        QCOMPARE(offered, codes);
        if (pick)
            Choose(picker, u"mshResult"_s, *pick);
        else
            Click(picker, u"cmdCancel"_s);
    });
}

}

class TestCodeSearch : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EachDepartmentHasItsOwnExams();
    void OtherRevenueStaysInItsSection();
    void DosagesServicesAndStations();
    void ADoctorIsFoundAsHeIsNamed();
    void DrugIsFoundAtItsLocation();
    void DrugListFollowsBygeneric();
    void HalfANameChoosesNoneOfSeveral();
    void HMORateGoesByRoomClass();
};

void TestCodeSearch::EachDepartmentHasItsOwnExams()
{
    Hospital hospital;
    Station &station = hospital.Station();
    for (const QString &department : {Dept::CtScan, Dept::HeartStation, Dept::Laboratory, Dept::NuclearMedicine,
                                      Dept::PhysicalTherapy, Dept::Pulmonary, Dept::Ultrasound, Dept::Xray}) {
        const Row exam
            = hospital.Row(u"SELECT * FROM TRIAL..PricedExam WHERE Department = ? AND RateA > 0"_s, department);
        const RatedItem found = FindExam(station, nullptr, department, exam.Text(u"Code").toLower() + u' ').value();
        QCOMPARE(found.code, exam.Text(u"Code"));
        QCOMPARE(found.name, exam.Text(u"Exam"));
        for (const QChar rateClass : u"ABCDEFGH"_s)
            QCOMPARE(found.rates.value(rateClass), exam.Amount(QString(u"Rate"_s + rateClass)));
        QCOMPARE(found.rates.contains(u"I"_s), department == Dept::HeartStation);
    }
    QCOMPARE(FindExam(station, nullptr, Dept::Laboratory, u"CBC"_s)->labSection, u"HEM"_s);
    QCOMPARE(FindExam(station, nullptr, Dept::HeartStation, u"ECGL"_s)->fixRate, u"N"_s);
    QVERIFY_THROWS_EXCEPTION(UnknownCode, FindExam(station, nullptr, Dept::Xray, u"CBCP"_s));
    QVERIFY_THROWS_EXCEPTION(UnknownCode, FindOtherRevenue(station, nullptr, Dept::HeartStation, u"ECG"_s));
}

void TestCodeSearch::OtherRevenueStaysInItsSection()
{
    Hospital hospital;
    const auto find = [&station = hospital.Station()](const QString &key) {
        return FindOtherRevenue(station, nullptr, Dept::NursingServices, key);
    };
    ExpectList({u"106"_s, u"105"_s}, 1);
    const RatedItem dressing = find(u"wound"_s).value();
    QCOMPARE(dressing.name, u"WOUND DRESSING, SMALL"_s);
    QCOMPARE(dressing.rates.value(u"I"_s), Money::FromDouble(270));
    QCOMPARE(dressing.fixRate, u"Y"_s);

    ExpectList({u"106"_s, u"105"_s});
    QVERIFY(!find(u"wound"_s));
    QVERIFY(find(u"109"_s).value().rates.isEmpty());
    QVERIFY_THROWS_EXCEPTION(UnknownCode, find(u"110"_s));    // inactive
    QVERIFY_THROWS_EXCEPTION(UnknownCode, find(u"301"_s));    // the operating room's
    QVERIFY_THROWS_EXCEPTION(UnknownCode, find(u"1"_s));      // a quantity, and not the first code that begins so
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoOtherRevenue SET OtherRevenue = '12 LEAD MONITOR' "
                            "WHERE OtherRevenueID = '107'"_s);
    ExpectList({u"107"_s}, 0);
    QCOMPARE(find(u"12"_s).value().code, u"107"_s);
    WhenAsked<frmSearch>([](QWidget &picker) {
        Type(picker, u"txtSearch"_s, u"10"_s);
        QVERIFY(Find<ListGrid>(picker, u"mshResult"_s).Count() > 1);    // here its first digits do find a code
        Click(picker, u"cmdCancel"_s);
    });
    QVERIFY(!find({}));
}

void TestCodeSearch::DosagesServicesAndStations()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QCOMPARE(FindDosage(station, nullptr, u"tid"_s).value().frequency, 3.0);
    ExpectList({u"Q12H"_s, u"Q8H"_s, u"Q6H"_s, u"Q4H"_s}, 3);
    QCOMPARE(FindDosage(station, nullptr, u"every"_s).value().code, u"Q4H"_s);
    for (const QString &none : {u"QOD"_s, u"5"_s}) {    // inactive, and a quantity
        ExpectList({});
        QVERIFY(!FindDosage(station, nullptr, none));
    }

    ExpectList({u"7"_s, u"8"_s}, 0);
    QCOMPARE(FindService(station, nullptr, u"ne"_s).value().name, u"NEPHROLOGY"_s);

    WhenAsked<frmSearch>([](QWidget &picker) {
        Type(picker, u"txtSearch"_s, u"Inten"_s);
        Choose(picker, u"mshResult"_s, 0);
    });
    QCOMPARE(FindStation(station, nullptr, {}).value().code, u"ICU"_s);

    // Fees that are typed over a list which one Enter too many has opened do not vanish with it
    WhenAsked<frmSearch>([](QWidget &picker) {
        TypeKeys(picker, u"\t2500\n\t1500\n"_s);
        QCOMPARE(TextOf(picker, u"txtSearch"_s), u"25001500"_s);
        Press(picker, Qt::Key_Escape);
    });
    QVERIFY(!FindStation(station, nullptr, {}));
}

// Also where another doctor has his surname, or his first name for one
void TestCodeSearch::ADoctorIsFoundAsHeIsNamed()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDoctor SET LastName = 'Escudero' WHERE DoctorID = 'D006'; "
                            "UPDATE BUILD_FILE..tbCoDoctor SET LastName = 'Marco' WHERE DoctorID = 'D007'; "
                            "UPDATE BUILD_FILE..tbCoDoctor SET LastName = 'Peña, Jr.' WHERE DoctorID = 'D009'"_s);
    const QString both = u"D006 D005"_s;
    for (const auto &[key, codes] : {std::pair(u"escudero"_s, both),
                                     {u"dr escudero"_s, both},
                                     {u"Dra. Escudero"_s, both},
                                     {u"marco"_s, u"D007"_s},
                                     {u"marco escudero"_s, u"D005"_s},
                                     {u"escudero marco"_s, u"D005"_s},
                                     {u"ESCUDERO, MARCO GARCIA"_s, u"D005"_s},
                                     {u"pena, jr., rafael"_s, u"D009"_s}}) {
        ExpectList(codes.split(u' '));
        FindDoctor(hospital.Station(), nullptr, key);
    }
}

void TestCodeSearch::DrugIsFoundAtItsLocation()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Drug drug = SearchDrug(station, Trial::Item::Medicine).value();
    QCOMPARE((QStringList{drug.code, drug.name, drug.description, drug.genericName, drug.classificationCode,
                          drug.classification}),
             (QStringList{Trial::Item::Medicine, u"AMOXICILLIN 500 MG"_s, u"CAPSULE"_s, u"Amoxicillin"_s, u"AB"_s,
                          u"Anti-infectives"_s}));
    QCOMPARE((QStringList{drug.sellingPriceIn.ToText(), drug.sellingPriceOut.ToText(), drug.averageCost.ToText()}),
             (QStringList{u"8.5"_s, u"7.65"_s, u"5.1"_s}));
    QCOMPARE(drug.stockOnHand, 500.0);
    QVERIFY(!drug.isInactive);

    const Drug inEmergency = SearchDrug(station, drug.code, Location::EmergencyMedicines).value();
    QCOMPARE(inEmergency.stockOnHand, 40.0);
    QCOMPARE(inEmergency.sellingPriceIn.ToText(), u"9.35"_s);
    QVERIFY(!SearchDrug(station, Trial::Item::Supply));
    QVERIFY(SearchDrug(station, Trial::Item::Supply, Location::CentralSupply));
    QVERIFY(SearchDrug(station, Trial::Item::Inactive).value().isInactive);
    QCOMPARE(SearchDrug(station, u" para5"_s).value().code, u"PARA5"_s);

    QVERIFY(IsPNFDrug(station, drug.code) && !IsPNFDrug(station, Trial::Item::OutsideFormulary));
    QCOMPARE(SearchGeneric(station, Trial::Item::Generic).value().classification, u"Anti-infectives"_s);
    QVERIFY(!SearchGeneric(station, drug.code) && !SearchDrug(station, Trial::Item::Generic));

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '303' WHERE IDNum = ?"_s, Trial::Ordinary);
    const auto privatePrice = [&] {
        return SearchDrug(station, drug.code, Location::Pharmacy, Trial::Ordinary).value().sellingPriceIn.ToText();
    };
    QCOMPARE(privatePrice(), u"8.5"_s);
    station.settings.InventoryRoomClassRate = true;
    QCOMPARE(privatePrice(), u"10.2"_s);
}

void TestCodeSearch::DrugListFollowsBygeneric()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto pick = [&](const QString &text, const QString &location = Location::Pharmacy) {
        const auto drug = PickDrugOrGeneric(station, nullptr, text, location);
        return drug ? std::optional(drug->code) : std::nullopt;
    };
    const QString capsule = Trial::Item::Medicine, suspension = u"1006"_s, coAmoxiclav = u"1007"_s;
    QCOMPARE(pick(capsule), capsule);
    ExpectList({suspension, capsule}, 1);
    QCOMPARE(pick(u"amox"_s), capsule);
    ExpectList({});
    QVERIFY(!pick(Trial::Item::Inactive));
    ExpectList({});    // and not the vial of 100 mg
    QVERIFY(!pick(u"hydrocortisone 1%"_s));
    ExpectList({});
    QVERIFY(!pick(u"amo_"_s));
    ExpectList({coAmoxiclav}, 0);
    QCOMPARE(pick(u"%clav"_s), coAmoxiclav);
    hospital.Inside().Query(u"UPDATE INVENTORY..tbInvMaster SET ItemName = 'CREAM_1% [TUBE]' WHERE ItemID = ?"_s,
                            coAmoxiclav);
    ExpectList({coAmoxiclav}, 0);
    QCOMPARE(pick(u"cream_1% [tube] tab"_s), coAmoxiclav);

    station.settings.Bygeneric = true;
    ExpectList({suspension, capsule, coAmoxiclav});
    QVERIFY(!PickDrug(station, nullptr, u"amox"_s, Location::Pharmacy));
    ExpectList({Trial::Item::Generic, suspension, capsule, u"7002"_s, coAmoxiclav}, 0);
    QCOMPARE(pick(u"amox"_s), Trial::Item::Generic);
    WhenAsked<frmSearch>([](QWidget &picker) { TypeKeys(picker, u"\n"_s); });    // the whole name is no brand's
    QCOMPARE(pick(u"amoxicillin"_s), Trial::Item::Generic);
    ExpectList({u"2004"_s});    // the alcohol swab, and no generic among supplies
    QVERIFY(!pick(u"al"_s, Location::CentralSupply));
    ExpectList({});
    QVERIFY(!pick(u"amox"_s, Location::CentralSupply));
}

void TestCodeSearch::HalfANameChoosesNoneOfSeveral()
{
    Hospital hospital;
    const auto pick = [&](const QString &text, const QString &keys, bool isTold) {
        WhenAsked<frmSearch>([=](QWidget &picker) {
            if (isTold)
                ExpectMessage(u"Several rows match \"%1\""_s.arg(text.toUpper()));
            TypeKeys(picker, keys);
        });
        return PickDrug(hospital.Station(), nullptr, text, Location::Pharmacy).value_or(QString());
    };
    const QString metoprolol = u"1033"_s, metoclopramide = u"1036"_s;
    QCOMPARE(pick(u"meto"_s, u"\nmetop\n"_s, true), metoprolol);    // typed anew over the half name
    QCOMPARE(pick(u"meto"_s, u"c\n"_s, false), metoclopramide);
    QCOMPARE(pick(u"metop"_s, u"\n"_s, false), metoprolol);
    WhenAsked<frmSearch>([](QWidget &picker) {
        ExpectMessage(u"Several rows match \"METO\""_s);
        Click(picker, u"cmdSelect"_s);
        Press(picker, Qt::Key_Down);
        Press(picker, Qt::Key_Return);
    });
    QCOMPARE(PickDrug(hospital.Station(), nullptr, u"meto"_s, Location::Pharmacy), metoclopramide);
    WhenAsked<frmSearch>([](QWidget &picker) { TypeKeys(picker, u"\n"_s); });    // the whole name, which begins another
    QCOMPARE(FindExam(hospital.Station(), nullptr, Dept::Laboratory, u"potassium"_s)->code, u"K"_s);
}

void TestCodeSearch::HMORateGoesByRoomClass()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto rate = [&](const QString &room, const QString &item) {
        return GetHMORateByClass(station, Trial::Ordinary, room, Dept::NursingServices, item).ToText();
    };
    QCOMPARE(rate(u"302"_s, u"101"_s), u"0"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 1 WHERE IDNum = ?"_s, Trial::Ordinary);
    QCOMPARE(rate(u"302"_s, u"101"_s), u"155"_s);
    QCOMPARE(rate(u"303"_s, u"101"_s), u"175"_s);
    QCOMPARE(rate(u"302"_s, u"102"_s), u"0"_s);
    QCOMPARE(rate(u"none"_s, u"101"_s), u"0"_s);

    FailOn(station, u"HMORateByClass"_s);
    QVERIFY_THROWS_EXCEPTION(DatabaseError, rate(u"302"_s, u"101"_s));
}

QTEST_MAIN(TestCodeSearch)
#include "TestCodeSearch.moc"
