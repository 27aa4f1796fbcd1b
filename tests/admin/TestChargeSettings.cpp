#include "Hospital.h"
#include "Nurse.h"
#include "admin/frmChargeSlipVerification.h"
#include "admin/frmControlPanel.h"
#include "admin/frmMarkupSettings.h"
#include "dialogs/frmSearch.h"

#include <QTest>

class TestChargeSettings : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void MarkUpsAreAddedAndEdited();
    void TheSlipNumberSkipsWhatIsUsed();
};

void TestChargeSettings::MarkUpsAreAddedAndEdited()
{
    Hospital hospital;
    frmMarkupSettings window(hospital.Station(), nullptr);
    const auto stored = [&](int code) {
        const Row row = hospital.Row(
            u"SELECT MarkUp, Description, Status, Operation FROM STATION..tbNurseMarkUp WHERE MarkupID = ?"_s, code);
        return u"%1 %2 %3 %4"_s.arg(row.Text(0), row.Text(1), row.Text(2), row.Text(3));
    };
    const auto save = [&](const QString &answer) {
        ExpectMessage(u"Are you sure you want to save this entry?"_s);
        ExpectMessage(answer);
        Click(window, u"cmdSave"_s);
    };
    Click(window, u"cmdAdd"_s);
    save(u"Can't save blank description."_s);
    Type(window, u"txtDesc"_s, u"doctor's call"_s);
    save(u"zero(0) or more"_s);
    Type(window, u"txtMarkup"_s, u"0.15"_s);
    save(u"choose * or +"_s);
    Click(window, u"optMarkup_0"_s);
    Click(window, u"chkActive"_s);
    ProveSave(hospital, window, [&] { save(u"Mark up successfully saved."_s); });
    QCOMPARE(stored(4), u"0.15 DOCTOR'S CALL A *"_s);

    hospital.Inside().Query(u"UPDATE STATION..tbNurseMarkUp SET Operation = NULL WHERE MarkupID = 2"_s);
    ClickRow(window, u"grdListing"_s, 0);    // which has *
    Type(window, u"txtSearch"_s, u"iso"_s);
    Press(window, Qt::Key_Return);
    ClickRow(window, u"grdListing"_s, 0);
    Click(window, u"cmdEdit"_s);
    TypeKeys(window, u"75"_s);    // in place of 50
    Click(window, u"chkActive"_s);
    save(u"choose * or +"_s);    // not that of the last one
    Click(window, u"optMarkup_1"_s);
    save(u"Mark up successfully saved."_s);
    QCOMPARE(stored(2), u"75 ISOLATION ROOM I +"_s);

    ClickRow(window, u"grdListing"_s, 0);
    Type(window, u"txtSearch"_s, u"holliday"_s);
    Press(window, Qt::Key_Return);
    ExpectMessage(u"Sorry, no code to edit."_s);    // nor the row before
    Click(window, u"cmdEdit"_s);

    ClickRow(window, u"grdListing"_s, 1);
    TypeKeys(window, u"weekend"_s);    // not in the list, of which no message may stop Add
    Click(window, u"cmdAdd"_s);
    TypeKeys(window, u"0.25"_s);
    Type(window, u"txtDesc"_s, u"weekend"_s);
    save(u"choose * or +"_s);    // not that of the row
    Type(window, u"txtMarkup"_s, u"25"_s);
    Click(window, u"optMarkup_0"_s);
    ExpectMessage(u"This adds 2500% to a price."_s, Answer::No);
    Click(window, u"cmdSave"_s);
    QCOMPARE(TextOf(window, u"txtMarkup"_s), u"25"_s);
}

void TestChargeSettings::TheSlipNumberSkipsWhatIsUsed()
{
    Hospital hospital;
    hospital.Set(u"CSlipFormat"_s, u"000000"_s);
    hospital.Inside().Query(u"UPDATE BILLING..tbBillDailyBill SET RefNum = 'C000005N' WHERE RefNum = 'C99001N';"
                            "DELETE FROM STATION..tbNurseChargeSlipTerminal WHERE StationID = 'ICU'"_s);
    frmControlPanel panel(hospital.Station(u"3W"_s, u"HEAD1"_s), nullptr);
    WhenAsked<frmChargeSlipVerification>([](QWidget &window) {
        Type(window, u"txtChargeSlip"_s, u"0"_s);
        ExpectMessage(u"greater than zero(0)"_s);
        Click(window, u"lblExit_1"_s);
        Type(window, u"txtChargeSlip"_s, u"5"_s);
        ExpectMessage(u"Available Charge Slip Number : 6"_s);
        Press(window, Qt::Key_Return);

        WhenAsked<frmSearch>([](QWidget &list) {
            Type(list, u"txtSearch"_s, u"ICU"_s);
            Choose(list, u"mshResult"_s, 0);
        });
        ExpectMessage(u"No chargeslip sequence number set for Station ICU."_s);
        Click(window, u"imgSearch"_s);
        QCOMPARE(TextOf(window, u"lblStation_0"_s), u"ICU"_s);
        Press(window, Qt::Key_Escape);
    });
    Click(panel, u"cmdSlipSequence"_s);
    QCOMPARE(hospital.Value(u"SELECT StationID FROM STATION..tbNurseChargeSlipTerminal WHERE ChargeSlip = 6"_s),
             u"3W"_s);
}

QTEST_MAIN(TestChargeSettings)
#include "TestChargeSettings.moc"
