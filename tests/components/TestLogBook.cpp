#include "Hospital.h"
#include "components/LogBook.h"
#include "startup/ActingUser.h"

#include <QTest>

class TestLogBook : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void AMedicineHasItsOwnRowAndNote();
    void ReadsBackTheNewestNumberAlsoAsText();
};

namespace {

const Doctor doctor{u"D001"_s, u"Alvarado, Renato"_s};
const LogBookLine medicine{.department = u"PH"_s,
                           .item = u"101"_s,
                           .description = u"PARACETAMOL"_s,
                           .quantity = 2.5,
                           .amount = Money::FromDouble(12.5),
                           .isStat = true,
                           .remarks = u"AFTER MEALS"_s,
                           .dosage = u"TID"_s,
                           .isByGeneric = true};

}

void TestLogBook::AMedicineHasItsOwnRowAndNote()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.SetClock(QDateTime(QDate(2026, 3, 1), QTime(20, 0)));
    const Patient patient = hospital.Patient(Trial::Ordinary);
    LogBook logBook(hospital.Station(), patient, doctor, u"NURSE2"_s);
    QCOMPARE(
        QVariant(logBook.Values(medicine)).toStringList().join(u'|'),
        u"%1|%2|I|101|12.5|2.5|TID| |03/01/2026 08:00:00 PM|PH|D001| |NURSE2|AFTER MEALS|PARACETAMOL|3W|Y|1|0|0|0|0|"
        "Alvarado, Renato"_s.arg(patient.hospitalNumber, patient.admission));

    const QString request = logBook.Append(medicine);
    logBook.NoteBypass(medicine, request, {u"HEAD1"_s, u"Allowed IN PAIN"_s});
    const Row note
        = hospital.Row(u"SELECT n.Quantity, n.Remarks FROM BILLING..tbBillAdjustInfo n "
                       "JOIN STATION..tbNurseCommunicationFile c ON CONVERT(varchar(20), c.RequestNum) = n.Refnum "
                       "WHERE c.ItemID = '101'"_s);
    QCOMPARE(note.Text(0), u"2.5"_s);
    QCOMPARE(note.Text(1), u"Allowed Note: By pass Cash Basis Condition For STAT Request. IN PAIN"_s);
}

void TestLogBook::ReadsBackTheNewestNumberAlsoAsText()
{
    // A hospital whose request numbers are texts
    class TextNumbers : public EmbeddedDatabase
    {
    public:
        using EmbeddedDatabase::EmbeddedDatabase;

    protected:
        Result Run(const Request &request) override
        {
            if (request.text.startsWith(u"SELECT Requestnum"))
                return {{u"Requestnum"_s}, {{u"999"_s}, {u"1000 "_s}, {u"98"_s}}};
            return EmbeddedDatabase::Run(request);
        }
    };
    Hospital hospital;
    TextNumbers database(hospital.File());
    Station station{.database = database, .id = u"3W"_s};
    QCOMPARE(LogBook(station, hospital.Patient(Trial::Ordinary), doctor, u"NURSE1"_s).Append(medicine), u"1000"_s);
}

QTEST_MAIN(TestLogBook)
#include "TestLogBook.moc"
