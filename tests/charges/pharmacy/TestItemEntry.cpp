#include "FailOn.h"
#include "ListRows.h"
#include "Requesting.h"
#include "charges/pharmacy/frmCSREntry.h"
#include "charges/pharmacy/frmHomeMeds.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "charges/pharmacy/frmTranscription.h"
#include "dialogs/frmMessage.h"
#include "dialogs/frmSearch.h"

namespace {

enum Kind { Pharmacy, Supply, Transcription, Home };

std::unique_ptr<QWidget> Open(Kind kind, Station &station, const Patient &patient)
{
    switch (kind) {
    case Pharmacy:
        return std::make_unique<frmPHEntry>(station, patient, std::nullopt, nullptr);
    case Supply:
        return std::make_unique<frmCSREntry>(station, patient, std::nullopt, nullptr);
    case Transcription:
        return std::make_unique<frmTranscription>(station, patient, nullptr);
    case Home:
        break;
    }
    return std::make_unique<frmHomeMeds>(station, patient, nullptr);
}

void PickFirst()
{
    WhenAsked<frmSearch>([](QWidget &picker) { Choose(picker, u"mshResult"_s, 0); });
}

// The item is the one that she sees in the current row behind the notice
void ExpectNotice(QWidget &window, const QString &item, const QString &text)
{
    WhenAsked<frmMessage>([=, &window](QWidget &notice) {
        QCOMPARE(Grid(window).Text(Grid(window).CurrentRow(), ItemEntry::Description), item);
        QCOMPARE(TextOf(notice, u"lblMessage"_s), text);
        TypeKeys(notice, u"od\n2\n"_s);    // she types on
        QTRY_VERIFY(std::ranges::any_of(notice.findChildren<QLabel *>(), [](const QLabel *label) {
            return label->isVisible() && label->text().contains(u"was not entered"_s);
        }));
        TakeTimeToRead();
        Press(notice, Qt::Key_Return);
    });
}

const QString amoxicillin = u"1005|AMOXICILLIN 500 MG|TID|6|51.00|AFTER MEALS|N"_s;

void EnterAmoxicillin(QWidget &window)
{
    TypeKeys(window, u"1005\ntid\n6\nafter meals\n"_s);
    if (Grid(window).CurrentColumn() == ItemEntry::Stat)
        TypeKeys(window, u"\n"_s);
}

void Send(QWidget &window)
{
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    Click(window, saveButton);
}

}

class TestItemEntry : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void RefusalsAtTheCode_data();
    void RefusalsAtTheCode();
    void Prices_data();
    void Prices();
    void QuantitiesAndStockOfTheOwnRow();
    void AnotherMedicineTakesTheQuantityOfItsOwnFrequency();
    void AnotherFrequencyLeavesHerQuantity();
    void WhatFollowsAQuantityIsNoRemark();
    void ARowWithoutItsItemIsNotLost();
    void ByGeneric();
    void APickedBrandStaysWhereAGenericHasItsCode();
    void AGenericCountsWithEachOfItsBrands();
    void AnotherBrandIsToldOfEachTime();
    void BrandsAmongGenerics();
    void RoomClassRate();
    void Supplies();
    void GuardsOfTheWardsMedicines();
    void AFailedLookupKeepsTheRows();
    void RemovingRows();
    void HiddenColumnsAndTheZPackage();
};

void TestItemEntry::RefusalsAtTheCode_data()
{
    QTest::addColumn<Kind>("kind");
    QTest::addColumn<QString>("code");
    QTest::addColumn<QString>("message");
    QTest::newRow("unknown") << Pharmacy << "999"
                             << "Code does not exist.";
    QTest::newRow("inactive") << Pharmacy << Item::Inactive << "Item is inactive.";
    QTest::newRow("twice") << Pharmacy << "1032"
                           << "same medicine. Please check previous";
    QTest::newRow("no stock") << Pharmacy << Item::OutOfStock << "no stock left for VANCOMYCIN 500 MG.";
    QTest::newRow("pending") << Pharmacy << "1017"
                             << "it is pending";
    QTest::newRow("home, pending") << Home << "1017"
                                   << "it is pending";
    QTest::newRow("home, twice") << Home << "1032"
                                 << "Can't request the same medicine.";
    QTest::newRow("home, no stock") << Home << Item::OutOfStock << "no stock left";
    QTest::newRow("note, inactive") << Transcription << Item::Inactive << "check build of items.";
    QTest::newRow("note, 0123") << Transcription << "0123"
                                << "Code does not exist.";
}

// The code is typed over the first of two filled rows, which both stay as they were
void TestItemEntry::RefusalsAtTheCode()
{
    QFETCH(Kind, kind);
    QFETCH(QString, code);
    QFETCH(QString, message);
    Hospital hospital;
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) "
                            "VALUES (?, 'PH', '1017', GETDATE())"_s,
                            Trial::Ordinary);
    const auto window = Open(kind, hospital.Station(), hospital.Patient(Trial::Ordinary));
    EnterAmoxicillin(*window);
    TypeKeys(*window, u"1032\nod\n"_s);
    ClickCell(*window, entryGrid, 0, ItemEntry::Code);
    ExpectMessage(message);
    TypeKeys(*window, code + u'\n');
    QCOMPARE(Rows(*window), QStringList({amoxicillin, u"1032|LOSARTAN 50 MG|OD|1|10.50||N"_s, {}}));
}

void TestItemEntry::Prices_data()
{
    QTest::addColumn<Kind>("kind");
    QTest::addColumn<QString>("admission");
    QTest::addColumn<bool>("usesCompanyPrice");
    QTest::addColumn<QString>("code");
    QTest::addColumn<QString>("price");
    const QString company = Trial::Ordinary, own = Trial::MultiDiagnosis;
    QTest::newRow("company after mark-up") << Pharmacy << company << true << Item::WithCompanyPrice << "30.00";
    QTest::newRow("no company price") << Pharmacy << company << true << Item::OtherMedicine << "14.18";
    QTest::newRow("own account") << Pharmacy << own << true << Item::WithCompanyPrice << "32.40";
    QTest::newRow("supply, company") << Supply << company << true << Item::SupplyWithCompanyPrice << "156.25";
    QTest::newRow("supply, no company price") << Supply << company << true << Item::Supply << "10.00";
    QTest::newRow("supply, mark-up") << Supply << company << false << Item::Supply << "13.50";
    QTest::newRow("home, company") << Home << company << true << Item::WithCompanyPrice << "30.00";
    QTest::newRow("home, no company price") << Home << company << true << Item::OtherMedicine << "10.50";
    QTest::newRow("note") << Transcription << company << true << Item::WithCompanyPrice << "24.00";
}

// At a station that marks up
void TestItemEntry::Prices()
{
    QFETCH(Kind, kind);
    QFETCH(QString, admission);
    QFETCH(bool, usesCompanyPrice);
    QFETCH(QString, code);
    Hospital hospital;
    Station &station = hospital.Station();
    station.id = u"3D"_s;
    station.settings.IsCompanyPrice = usesCompanyPrice;
    station.settings.AllowNurseRequestPHMarkUp = station.settings.AllowNurseRequestCSMarkUp = true;
    const auto window = Open(kind, station, hospital.Patient(admission));
    TypeKeys(*window, code + u'\n');
    QTEST(Grid(*window).Text(0, ItemEntry::Amount), "price");
}

void TestItemEntry::QuantitiesAndStockOfTheOwnRow()
{
    Hospital hospital;
    frmPHEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), {}, nullptr);
    TypeKeys(window, Item::NearlyOut + u"\nbid\n\n\n\n"_s);
    EnterAmoxicillin(window);
    QCOMPARE(Rows(window).first(), u"1013|MEROPENEM 1 G|BID|2|2,900.00||N"_s);

    ClickCell(window, entryGrid, 0, ItemEntry::Frequency);
    ExpectMessage(u"There is no enough stock left for MEROPENEM 1 G. Remaining stock is 3."_s);
    TypeKeys(window, u"qid\n"_s);
    ExpectMessage(u"QID is not accepted yet."_s);
    Click(window, saveButton);
    QCOMPARE(Grid(window).Typed(), u"QID"_s);

    TypeKeys(window, u"od\n"_s);
    for (const auto &[typed, message] : {std::pair(u"0"_s, u"greater than zero"_s),
                                         {u"1/2"_s, u"whole number"_s},
                                         {u"1.5"_s, u"whole number"_s},
                                         {u"4"_s, u"Remaining stock is: 3"_s}}) {
        ExpectMessage(message);
        TypeKeys(window, typed + u'\n');
        QCOMPARE(Grid(window).Typed(), typed);
    }
    ExpectMessage(u"Remaining stock is: 3"_s);
    Click(window, saveButton);
    TypeKeys(window, u"3\n"_s);
    ClickCell(window, entryGrid, 0, ItemEntry::Stat);
    ExpectMessage(u"Invalid entry."_s);
    TypeKeys(window, u"x\ny\n"_s);
    QCOMPARE(Rows(window).first(), u"1013|MEROPENEM 1 G|OD|3|4,350.00||Y"_s);

    // Another item on a filled row is still urgent, but has its own quantity
    ClickCell(window, entryGrid, 1, ItemEntry::Code);
    TypeKeys(window, Item::OtherMedicine + u'\n');
    QCOMPARE(Rows(window)[1], u"1032|LOSARTAN 50 MG|||10.50||N"_s);
    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    TypeKeys(window, Item::Medicine + u"\nqid\n"_s);
    QCOMPARE(Rows(window)[0], u"1005|AMOXICILLIN 500 MG|QID|4|34.00||Y"_s);
    ClickCell(window, entryGrid, 1, ItemEntry::Code);
    TypeKeys(window, Item::NearlyOut + u'\n');
    QCOMPARE(Rows(window)[1], u"1013|MEROPENEM 1 G|||1,450.00||N"_s);

    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDosage SET Frequency = 0 WHERE DosageID = 'PRN'"_s);
    ClickCell(window, entryGrid, 1, ItemEntry::Frequency);
    TypeKeys(window, u"prn\n"_s);
    ExpectMessage(u"Please enter quantity to request for MEROPENEM 1 G."_s);
    Click(window, saveButton);
}

// Where the frequency alone sets the quantity, she could mend neither that of the medicine that stood there before nor
// the one piece that is proposed among generics
void TestItemEntry::AnotherMedicineTakesTheQuantityOfItsOwnFrequency()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.PHQtyBaseFrequency = true;
    station.settings.DefaultDosage = u"BID"_s;
    for (const bool isByGeneric : {false, true}) {
        station.settings.Bygeneric = isByGeneric;
        frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
        TypeKeys(window, u"1005\ntid\n"_s);
        const QString thrice = u"1005|AMOXICILLIN 500 MG|TID|3|25.50||N"_s;
        QCOMPARE(Rows(window)[0], thrice);
        ClickCell(window, entryGrid, 0, ItemEntry::Code);
        TypeKeys(window, u"1005\n"_s);
        QCOMPARE(Rows(window)[0], thrice);
        ClickCell(window, entryGrid, 0, ItemEntry::Code);
        TypeKeys(window, u"1032\n"_s);
        QCOMPARE(Rows(window)[0], u"1032|LOSARTAN 50 MG|||10.50||N"_s);    // no default in place of hers
        TypeKeys(window, u"bid\n"_s);
        QCOMPARE(Rows(window)[0], u"1032|LOSARTAN 50 MG|BID|2|21.00||N"_s);

        // The proposed frequency of the next one is still to be entered when she comes back from a correction
        TypeKeys(window, u"\n\n1033\n"_s);
        ClickCell(window, entryGrid, 0, ItemEntry::Frequency);
        TypeKeys(window, u"tid\nod\n"_s);
        QCOMPARE(Rows(window)[1], u"1033|METOPROLOL 50 MG|OD|1|4.00||N"_s);
    }
}

void TestItemEntry::AnotherFrequencyLeavesHerQuantity()
{
    Hospital hospital;
    Station &station = hospital.Station();
    for (const bool isByGeneric : {false, true}) {
        station.settings.Bygeneric = isByGeneric;
        frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
        for (const auto &[quantity, left] : {std::pair(QString(), u"2"_s), {u"3"_s, u"3"_s}, {u"10"_s, u"10"_s}}) {
            ClickCell(window, entryGrid, 0, ItemEntry::Code);
            TypeKeys(window, u"%1\ntid\n%2\n"_s.arg(quantity.isEmpty() ? u"1032"_s : u"1005"_s, quantity));
            ClickCell(window, entryGrid, 0, ItemEntry::Frequency);
            TypeKeys(window, u"bid\n"_s);
            QCOMPARE(Grid(window).Text(0, ItemEntry::Quantity), left);
        }
        ClickCell(window, entryGrid, 0, ItemEntry::Code);
        TypeKeys(window, u"1033\nqid\n"_s);    // but another medicine does not take it over
        QCOMPARE(Rows(window)[0].section(u'|', 1, 3), u"METOPROLOL 50 MG|QID|4"_s);
        ClickCell(window, entryGrid, 0, ItemEntry::Frequency);
        WhenAsked<frmSearch>(Dismiss);
        TypeKeys(window, u"q8hrs\nq8h\n"_s);    // no message swallows what she types behind the list
        QCOMPARE(Grid(window).Text(0, ItemEntry::Frequency), u"Q8H"_s);
    }
}

void TestItemEntry::WhatFollowsAQuantityIsNoRemark()
{
    Hospital hospital;
    for (const bool isByKeys : {false, true}) {
        frmPHEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), std::nullopt, nullptr);
        EnterAmoxicillin(window);
        if (isByKeys) {
            Press(window, Qt::Key_Up);
            TypeKeys(window, u"\n\n"_s);    // past its code and frequency
        } else {
            ClickCell(window, entryGrid, 0, ItemEntry::Quantity);
        }
        TypeKeys(window, u"9\n1032\nod\n\n"_s);    // the next medicine, and one Enter too many
        for (int refused = 0; refused < 3; ++refused)
            ExpectMessage(u"This is the column for remarks."_s);
        TypeKeys(window, u"3\n0.5\n120\n0800\n"_s);
        QCOMPARE(Rows(window),
                 QStringList({u"1005|AMOXICILLIN 500 MG|TID|9|76.50|AFTER MEALS|N"_s,
                              u"1032|LOSARTAN 50 MG|OD|1|10.50|0800|N"_s, QString()}));
    }

    // Another dose, with another quantity or the former one, and then the next medicine
    for (const auto &[quantity, line] : {std::pair(u"4"_s, u"BID|4|34.00"_s), {u""_s, u"BID|6|51.00"_s}}) {
        frmPHEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), std::nullopt, nullptr);
        EnterAmoxicillin(window);
        ClickCell(window, entryGrid, 0, ItemEntry::Frequency);
        TypeKeys(window, u"bid\n"_s + quantity + u"\npara5\n"_s);
        QCOMPARE(Rows(window)[0], u"1005|AMOXICILLIN 500 MG|%1|AFTER MEALS|N"_s.arg(line));
        QCOMPARE(Rows(window)[1].section(u'|', 0, 0), u"PARA5"_s);
    }

    // Remarks are words, and make it urgent only where they are nothing but the answer for STAT
    frmPHEntry urgent(hospital.Station(), hospital.Patient(Trial::Ordinary), std::nullopt, nullptr);
    TypeKeys(urgent, u"1005\ntid\n3\nafter stat dose\n\n1032\nod\n1\ny\n\n1013\ntid\n\nstat\n\n"_s);
    QCOMPARE(Rows(urgent)[0], u"1005|AMOXICILLIN 500 MG|TID|3|25.50|AFTER STAT DOSE|N"_s);
    QCOMPARE(Rows(urgent)[1], u"1032|LOSARTAN 50 MG|OD|1|10.50|Y|Y"_s);
    ClickCell(urgent, entryGrid, 0, ItemEntry::Remarks);
    TypeKeys(urgent, u"first dose stat\ny\n"_s);    // behind another remark, too, she says whether it is STAT
    QCOMPARE(Rows(urgent)[0].section(u'|', -2), u"FIRST DOSE STAT|Y"_s);
    ClickCell(urgent, entryGrid, 1, ItemEntry::Stat);
    TypeKeys(urgent, u"n\n"_s);
    QCOMPARE(Rows(urgent)[1].section(u'|', -2), u"|N"_s);
    ClickCell(urgent, entryGrid, 2, ItemEntry::Code);
    TypeKeys(urgent, u"1024\n"_s);    // the right medicine is as urgent
    QCOMPARE(Rows(urgent)[2].section(u'|', -2), u"|Y"_s);

    // She passes the rest of a corrected line as in every other: the N for its STAT requests no nasal cannula
    frmCSREntry supplies(hospital.Station(), hospital.Patient(Trial::Ordinary), std::nullopt, nullptr);
    TypeKeys(supplies, u"2024\n2\n\nn\n"_s);
    ClickCell(supplies, entryGrid, 0, ItemEntry::Quantity);
    WhenAsked<frmSearch>([](QWidget &picker) { Press(picker, Qt::Key_Escape); });
    TypeKeys(supplies, u"4\n\nn\n"_s);
    QCOMPARE(Rows(supplies), QStringList({u"2024|SYRINGE 5 ML||4|40.00||N"_s, QString()}));
}

// Notes and medicines to take home can be begun with the frequency
void TestItemEntry::ARowWithoutItsItemIsNotLost()
{
    Hospital hospital;
    for (const Kind kind : {Transcription, Home}) {
        const auto window = Open(kind, hospital.Station(), hospital.Patient(Trial::Ordinary));
        EnterAmoxicillin(*window);
        ClickCell(*window, entryGrid, 1, ItemEntry::Frequency);
        TypeKeys(*window, u"bid\n"_s);
        ExpectMessage(u"Please enter the code of the item in row 2."_s);
        Click(*window, saveButton);
        QCOMPARE(Grid(*window).CurrentColumn(), int(ItemEntry::Code));
        QCOMPARE(Rows(*window), QStringList({amoxicillin, u"||BID|2|||"_s}));
    }
}

void TestItemEntry::ByGeneric()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.Bygeneric = station.settings.PHQtyBaseFrequency = true;
    station.settings.PrintPHCSRequest = false;
    frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
    TypeKeys(window, u"7001\ntid\n\n\n7001\nbid\n\n\n"_s);
    ClickCell(window, entryGrid, 1, ItemEntry::Code);
    PickFirst();
    ExpectNotice(window, u"INSULIN REGULAR 100 IU/ML"_s, u"ITEM IS TAGGED AS HIGH ALERT AND REFRIGERATED!"_s);
    TypeKeys(window, u"insulin reg\nbid\n"_s);
    QCOMPARE(Grid(window).CurrentColumn(), int(ItemEntry::Remarks));
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    Click(window, saveButton);

    const QString sent
        = u"SELECT ItemID, Description, ByGeneric, Quantity, Amount FROM STATION..tbNurseCommunicationFile "
          "WHERE RequestBy = 'NURSE2' AND DoctorName IS NOT NULL ORDER BY RequestNum"_s;
    const QString insulin = u"1041|INSULIN REGULAR 100 IU/ML||2|1280"_s;
    QCOMPARE(StoredRows(hospital, sent), QStringList({u"7001|Amoxicillin(Anti-infectives)|1|3|0"_s, insulin}));
    LetDepartmentsWork(hospital);
    QCOMPARE(StoredRows(hospital, sent), QStringList({u"1005|AMOXICILLIN 500 MG|1|3|25.5"_s, insulin}));
}

void TestItemEntry::APickedBrandStaysWhereAGenericHasItsCode()
{
    for (const auto &[code, name] :
         {std::pair(u"1032"_s, u"LOSARTAN 50 MG"_s), {u"PARA5"_s, u"PARACETAMOL 500 MG TABLET"_s}}) {
        Hospital hospital;
        Station &station = hospital.Station();
        station.settings.Bygeneric = true;
        station.settings.CheckPNF = false;
        hospital.Inside().Query(u"UPDATE INVENTORY..tbForGeneric SET GenericID = ? WHERE GenericID = '7001'"_s, code);
        frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
        WhenAsked<frmSearch>([&](QWidget &picker) {
            const QString found = u"mshResult"_s;
            Choose(picker, found, RowWith(picker, found, 0, code));
        });
        TypeKeys(window, name.first(6) + u'\n');
        QCOMPARE(Grid(window).Text(0, ItemEntry::Description), name);
        ClickCell(window, entryGrid, 0, ItemEntry::Code);
        Press(window, Qt::Key_Return);
        QCOMPARE(Grid(window).Text(0, ItemEntry::Description), name);
    }
}

void TestItemEntry::AGenericCountsWithEachOfItsBrands()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    station.settings.Bygeneric = station.settings.PHQtyBaseFrequency = true;
    station.settings.PrintPHCSRequest = false;
    const QString morphine = u"7015"_s, heparin = u"7024"_s, amoxicillin = u"7001"_s, capsule = u"1005"_s,
                  suspension = u"1006"_s;
    {
        frmPHEntry window(station, patient, {}, nullptr);
        ExpectNotice(window, u"Heparin(Heart and blood)"_s, u"ITEM IS TAGGED AS HIGH ALERT!"_s);
        TypeKeys(window, heparin + u"\nod\n\n\n"_s + morphine + u"\nod\n\n\n"_s);
        AnswerDoctor(u"D004"_s);
        ExpectMessage(u"can't save regulated drug Morphine"_s);
        Click(window, saveButton);
        window.hide();
    }
    {
        hospital.Inside().Define(u"CREATE PROCEDURE CheckHAlertRefrigerated @ItemID varchar(10) AS "
                                 "SELECT 0 AS HighAlert, 1 AS Refrigerated WHERE @ItemID = '7024'"_s,
                                 u"INVENTORY"_s);    // which knows only the generic
        frmPHEntry window(station, patient, {}, nullptr);
        ExpectNotice(window, u"Heparin(Heart and blood)"_s, u"ITEM IS TAGGED AS REFRIGERATED!"_s);
        TypeKeys(window, heparin + u'\n');
        window.hide();
    }

    frmPHEntry window(station, patient, {}, nullptr), next(station, patient, {}, nullptr);
    TypeKeys(next, capsule + u"\nod\n\n\n"_s);
    TypeKeys(window, amoxicillin + u"\nod\n\n\n"_s);
    Send(window);
    ExpectMessage(u"it is pending. Please remove it from the list"_s);
    Send(next);
    ClickCell(next, entryGrid, 0, ItemEntry::Code);
    ExpectMessage(u"it is pending.\n\nDo you wish to request this one too?"_s, Answer::Yes);    // in another form
    TypeKeys(next, capsule + u"\nod\n\n\n"_s);
    Send(next);
    LetDepartmentsWork(hospital);                    // the capsule
    TypeKeys(next, suspension + u"\nod\n\n\n"_s);    // is another medicine
    ExpectMessage(u"A request for this item was processed today"_s, Answer::No);
    TypeKeys(next, amoxicillin + u'\n');
}

void TestItemEntry::AnotherBrandIsToldOfEachTime()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    station.settings.Bygeneric = station.settings.PHQtyBaseFrequency = true;
    station.settings.PrintPHCSRequest = false;
    frmPHEntry window(station, patient, {}, nullptr), other(station, patient, {}, nullptr);
    TypeKeys(other, u"1005\nod\n\n\n"_s);
    Send(other);
    ExpectMessage(u"Do you wish to request this one too?"_s);
    TypeKeys(window, u"7001\nod\n\n\n"_s);
    hospital.SetClock(hospital.Inside().Now().addSecs(1));
    TypeKeys(other, u"1006\nod\n\n\n"_s);    // she knows only of the capsule
    Send(other);
    ExpectMessage(u"it is pending. Please remove it from the list"_s);
    Send(window);
}

void TestItemEntry::BrandsAmongGenerics()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    station.id = u"3D"_s;
    station.settings.Bygeneric = station.settings.PHQtyBaseFrequency = station.settings.AllowNurseRequestPHMarkUp
        = true;

    // One that is picked has neither the mark-up nor the test of its stock
    frmPHEntry pharmacy(station, patient, {}, nullptr);
    TypeKeys(pharmacy, u"1032\nod\n\n\n"_s);
    WhenAsked<frmSearch>([](QWidget &picker) { Choose(picker, u"mshResult"_s, 1); });
    TypeKeys(pharmacy, u"vanco\n"_s);
    QCOMPARE(Rows(pharmacy),
             QStringList({u"1032|LOSARTAN 50 MG|OD|1|14.18||N"_s, u"1015|VANCOMYCIN 500 MG||1|890.00||N"_s}));
    pharmacy.hide();

    // One to take home is complete at once, and goes out with a dosage that counts no doses
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDosage SET Frequency = 0 WHERE DosageID = 'PRN'"_s);
    station.id = u"3W"_s;
    frmHomeMeds home(station, patient, nullptr);
    ExpectNotice(home, u"HEPARIN 5000 IU"_s, u"ITEM IS TAGGED AS HIGH ALERT!"_s);
    TypeKeys(home, Item::HighAlert + u"\nprn\n\n\n1032\n"_s);
    SignAs(u"NURSE2"_s);
    AnswerDoctor();
    Click(home, saveButton);
    QCOMPARE(StoredRows(hospital,
                        u"SELECT ItemID, Dosage, Quantity, ByGeneric FROM STATION..TBNURSEHOMEMEDS WHERE IDNum = ? "
                        "ORDER BY REQUESTNUM"_s,
                        patient.admission),
             QStringList({u"1031|PRN|0|"_s, u"1032|PRN|1|"_s}));

    // Enter accepts the proposed frequency, and with it as many as that takes
    station.settings.PHQtyBaseFrequency = false;
    station.settings.DefaultDosage = u"BID"_s;
    frmPHEntry proposing(station, patient, {}, nullptr);
    TypeKeys(proposing, u"1033\n\n\n"_s);
    QCOMPARE(Rows(proposing)[0], u"1033|METOPROLOL 50 MG|BID|2|8.00||N"_s);
}

void TestItemEntry::RoomClassRate()
{
    Hospital hospital;
    hospital.Set(u"InventoryRoomClassRate"_s, u"1"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '303' WHERE IDNum = ?"_s, Trial::Ordinary);
    for (const auto &[kind, code, price] : {std::tuple(Pharmacy, Item::Medicine, u"10.20"_s),
                                            {Supply, Item::Supply, u"12.00"_s},
                                            {Transcription, Item::Medicine, u"8.50"_s},
                                            {Home, Item::Medicine, u"8.50"_s}}) {
        const auto window = Open(kind, hospital.Station(), hospital.Patient(Trial::Ordinary));
        TypeKeys(*window, code + u'\n');
        QCOMPARE(Grid(*window).Text(0, ItemEntry::Amount), price);
    }
}

void TestItemEntry::Supplies()
{
    Hospital hospital;
    frmCSREntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), {}, nullptr);
    ExpectMessage(u"There is no stock left for THREE-WAY STOPCOCK."_s);
    TypeKeys(window, Item::SupplyOutOfStock + u'\n');
    QCOMPARE(Rows(window), QStringList{QString()});
    ExpectMessage(u"Remaining stock is: 3"_s);
    TypeKeys(window, Item::SupplyNearlyOut + u"\n4\n"_s);

    // Another item begins with 1 again, and keeps the remarks
    TypeKeys(window, u"3\nbedside\n"_s);
    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    TypeKeys(window, Item::Supply + u'\n');
    QCOMPARE(Rows(window), QStringList({u"2024|SYRINGE 5 ML||1|10.00|BEDSIDE|N"_s, {}}));

    // A search without a choice leaves the text, and Save does not send the rest without it
    ClickCell(window, entryGrid, 1, ItemEntry::Code);
    WhenAsked<frmSearch>(Dismiss);
    TypeKeys(window, u"stopcok\n"_s);
    ExpectMessage(u"STOPCOK is not accepted yet."_s);
    Click(window, saveButton);
    QCOMPARE(Grid(window).Typed(), u"STOPCOK"_s);
}

void TestItemEntry::GuardsOfTheWardsMedicines()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    station.settings.ValidateUnusedMedClearance = station.settings.CheckZPDFirstPackage = true;
    hospital.Inside().Query(
        u"INSERT INTO CAPD..tbFirstPackagePatient (HospNum, LastTransaction) VALUES (?, '2026-03-04'); "
        "INSERT INTO CAPD..tbcapdware_Invent (ItemID, TransType) VALUES ('1005', 'ZPACKAGE AND CASERATE'); "
        "INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, RequestNum, Quantity, Amount) "
        "VALUES (?, '1005', '20', '', GETDATE(), 'S1', 777777, 3, 0)"_s,
        patient.hospitalNumber, patient.admission);
    frmPHEntry window(station, patient, {}, nullptr);
    ExpectMessage(u"Please administer previously requested medicines"_s);
    TypeKeys(window, u"1005\n"_s);
    QCOMPARE(Rows(window), QStringList{QString()});

    // Two came back, the third was given in thirds, and one of another lot is declared unused on the first
    hospital.Inside().Query(
        u"UPDATE INVENTORY..tbInvStockcard SET QuantityRec = 1 WHERE RequestNum = 777777; "
        "INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, RequestNum, Quantity, Amount) "
        "VALUES (?, '1005', '20', '', GETDATE(), 'S2', 777777, 1, 0); "
        "INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, Kind, TransDate, RefNum, Quantity, Amount) "
        "VALUES (?, '1005', '20', 'C', GETDATE(), 'S1', 2, 0); "
        "INSERT INTO STATION..tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, Quantity) VALUES (?, '1005', 777777, 0.9999)"_s,
        patient.admission, patient.admission, patient.admission);
    ExpectMessage(u"Note: Patient Last Transaction: 03/04/2026"_s);
    EnterAmoxicillin(window);

    ExpectMessage(u"Item is not under PNF list. Would you like to continue?"_s, Answer::No);
    TypeKeys(window, Item::OutsideFormulary + u'\n');
    station.settings.NoPNFByPass = true;
    ExpectMessage(u"Item is not under PNF list."_s);
    TypeKeys(window, u"\n"_s);
    QCOMPARE(Rows(window), QStringList({amoxicillin, {}}));
    station.settings.RequireCF4Start = u"2999-01-01"_s;
    TypeKeys(window, u"\n"_s);
    QCOMPARE(Grid(window).Text(1, ItemEntry::Description), u"CELECOXIB 200 MG"_s);
}

void TestItemEntry::AFailedLookupKeepsTheRows()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmCSREntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
    TypeKeys(window, Item::Supply + u"\n4\n\n\n"_s);
    PickFirst();
    ExpectMessage(u"Can't Request the Same Supply."_s);
    TypeKeys(window, u"syringe 5\n"_s);
    ExpectMessage(u"Code does not exist."_s);
    TypeKeys(window, u"999\n"_s);
    const QStringList rows{u"2024|SYRINGE 5 ML||4|40.00||N"_s, {}};
    QCOMPARE(Rows(window), rows);
    QCOMPARE(Grid(window).Typed(), u"999"_s);
    Press(window, Qt::Key_Escape);

    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    FailOn(station, u"CompanyPrice"_s);
    ExpectMessage(u"Error While Selecting Supply."_s);
    TypeKeys(window, u"2001\n"_s);
    QCOMPARE(Rows(window), rows);
    QVERIFY(window.isVisible());
}

void TestItemEntry::RemovingRows()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmPHEntry pharmacy(hospital.Station(), patient, {}, nullptr);
    EnterAmoxicillin(pharmacy);
    ExpectMessage(u"Row cannot be deleted because there are no entries yet."_s);
    Click(pharmacy, deleteButton);
    Press(pharmacy, Qt::Key_Up);
    ExpectMessage(u"Are you sure to delete AMOXICILLIN 500 MG?"_s, Answer::No);
    Press(pharmacy, Qt::Key_F3);
    QCOMPARE(Rows(pharmacy).size(), 2);
    ExpectMessage(u"Are you sure to delete"_s);
    Press(pharmacy, Qt::Key_F3);
    QCOMPARE(Rows(pharmacy), QStringList{QString()});
    pharmacy.close();

    // The next medicine goes into the last row, not over the one that moved up
    frmHomeMeds home(hospital.Station(), patient, nullptr);
    EnterAmoxicillin(home);
    TypeKeys(home, u"1032\nod\n\n\n\n1017\nbid\n\n\n\n"_s);
    ClickCell(home, entryGrid, 1, ItemEntry::Remarks);
    Press(home, Qt::Key_F3);
    TypeKeys(home, u"1019\n"_s);
    QCOMPARE(Rows(home),
             QStringList(
                 {amoxicillin, u"1017|IBUPROFEN 400 MG|BID|2|12.50||N"_s, u"1019|MEFENAMIC ACID 500 MG|||5.50||N"_s}));

    // The keys wait where the last medicine lacks something: the next code would replace it
    for (const Kind kind : {Pharmacy, Home, Transcription}) {
        const auto window = Open(kind, hospital.Station(), patient);
        EnterAmoxicillin(*window);
        TypeKeys(*window, u"1032\n"_s);
        ClickCell(*window, entryGrid, 0, ItemEntry::Code);
        if (kind == Pharmacy)
            ExpectMessage(u"Are you sure to delete"_s);
        Press(*window, Qt::Key_F3);
        TypeKeys(*window, u"od\n"_s);
        QCOMPARE(Rows(*window).filter(u"1032"_s), QStringList{u"1032|LOSARTAN 50 MG|OD|1|10.50||N"_s});
    }
}

void TestItemEntry::HiddenColumnsAndTheZPackage()
{
    Hospital hospital;
    Station &station = hospital.Station();
    Settings &settings = station.settings;
    settings.HideCSPHRequestAmt = settings.HidePHCSSTATCol = settings.ShowZPackage = true;
    settings.AppendDrugDescCharge = settings.AllowDecimalQty = true;
    settings.AllowZeroOnHand = false;
    settings.DefaultDosage = u"BID"_s;
    frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
    ExpectMessage(u"Items under Z-Package"_s);
    ExpectMessage(u"No Z-package list is set up."_s);
    Click(window, u"cmdZPackage"_s);

    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    TypeKeys(window, u"00\n"_s + Item::OutOfStock + u"\n\n1.5\nstat\n"_s);    // only a remark where no column tells
    QCOMPARE(Rows(window), QStringList({u"1015|VANCOMYCIN 500 MG VIAL|BID|1.5|1,335.00|STAT|N"_s, {}}));
    QCOMPARE(Grid(window).CurrentRow(), 1);
    QVERIFY(Grid(window).isColumnHidden(ItemEntry::Amount) && Grid(window).isColumnHidden(ItemEntry::Stat));
    ExpectMessage(u"Items under Z-Package"_s);
    ExpectMessage(u"Please don't mix Z-package items with regular items."_s);
    Click(window, u"cmdZPackage"_s);
}

QTEST_MAIN(TestItemEntry)
#include "TestItemEntry.moc"
