#include "Hospital.h"
#include "components/PatientSearch.h"
#include "data/Account.h"
#include "data/Insurance.h"
#include "data/Rates.h"
#include "reports/stays/Stays.h"

#include <QTest>

class TestPatientSearch : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void FindsAnAdmissionWhole();
    void ADoctorMayHaveOneName();
    void RateAndInsuranceFollowTheSettings();
    void ChecksAskForTheirOwnAdmission();
};

void TestPatientSearch::FindsAnAdmissionWhole()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(u" %1"_s.arg(Trial::Billed));
    QCOMPARE(patient.name, u"ÑÁÑEZ-O'BRIEN, MARÍA JOSÉ MUÑOZ"_s);
    QCOMPARE(patient.room, u"304"_s);
    QVERIFY(patient.billed.isValid() && !patient.discharged.isValid());
    QVERIFY(!patient.attendingDoctor1.CompleteName.isEmpty());
    QVERIFY(!FindPatient(hospital.Station(), u"9999999"_s));

    hospital.Inside().Query(
        u"INSERT INTO PATIENT_DATA..tbOutPatient (IDNum, HospNum, AdmDate) VALUES ('77001B', '410020', GETDATE())"_s);
    const Patient visitor = hospital.Patient(u"77001b"_s);
    QVERIFY(visitor.IsOutPatient());
    QCOMPARE(visitor.name, patient.name);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster2 SET Philhealth = NULL WHERE Hospnum = '410020'"_s);
    QCOMPARE(InsuranceLabel(hospital.Station(), hospital.Patient(u"77001B"_s)), u" NON-PHIC"_s);
}

// A group of doctors has no first name, and is the attending physician on every paper
void TestPatientSearch::ADoctorMayHaveOneName()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoDoctor SET LastName = 'HEART CENTER', FirstName = NULL"_s);
    QCOMPARE(hospital.Patient(Trial::Ordinary).attendingDoctor1.CompleteName, u"HEART CENTER,"_s);
    const QDate today = hospital.Inside().Now().date();
    const Result stays = GetStays(hospital.Station(), u""_s, today, today, Trial::Ordinary);
    QCOMPARE(stays.First().Trimmed(u"Doctor"), u"HEART CENTER,"_s);
}

void TestPatientSearch::RateAndInsuranceFollowTheSettings()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 1, isNBB = 1, Membership = 'MEMBER' WHERE IDNum = ?"_s,
        Trial::Ordinary);
    const auto classes = [&] {
        const Patient patient = AsPriced(hospital.Station(), hospital.Patient(Trial::Ordinary));
        return patient.PatientRateClass + u' ' + patient.PatientRoomClass;
    };
    const QString room = hospital.Patient(Trial::Ordinary).PatientRoomClass;
    QCOMPARE(classes(), room + u' ' + room);
    hospital.Set(u"EnableNurseHMORate"_s, u"1"_s);
    QCOMPARE(classes(), u"H H"_s);
    hospital.Set(u"NurseHMORateByRoomClass"_s, u"1"_s);
    QCOMPARE(classes(), room + u"S H"_s);
    QCOMPARE(InsuranceLabel(hospital.Station(), hospital.Patient(Trial::Ordinary)),
             u" MEMBER (NO BALANCE BILLING PATIENT)"_s);
}

void TestPatientSearch::ChecksAskForTheirOwnAdmission()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QVERIFY(IsAccountClosed(station, Trial::Billed));
    QVERIFY(!IsAccountClosed(station, Trial::Ordinary));
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES (?, 'F'), (?, 'C')"_s,
        Trial::Ordinary, Trial::CashBasis);
    QVERIFY(HasDischargeNotice(station, Trial::Ordinary));
    QVERIFY(!HasDischargeNotice(station, Trial::CashBasis));

    Patient patient = hospital.Patient(Trial::Ordinary);
    QVERIFY(!CheckTransactionPrerequisites(station, patient));
    patient.weight = u" "_s;
    QVERIFY(CheckTransactionPrerequisites(station, patient)->text.contains(u"height and weight"));
}

QTEST_MAIN(TestPatientSearch)
#include "TestPatientSearch.moc"
