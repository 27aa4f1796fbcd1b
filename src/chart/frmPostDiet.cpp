#include "frmPostDiet.h"

#include "components/CodeSearch.h"
#include "data/StationLog.h"
#include "dialogs/frmSearch.h"
#include "platform/Database.h"
#include "platform/Edits.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmPostDiet.h"

frmPostDiet::frmPostDiet(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPostDiet>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    IgnoreApostrophes(this);
    m_ui->cmdAddRemarks->setVisible(station.settings.SearchDietRemarks);
    m_ui->chkCounsel->setVisible(station.settings.showDietCounsel);
    m_ui->fraLegend->setVisible(station.settings.IsSite(Site::JERLO));

    On(m_ui->txtNewDiet, &QLineEdit::returnPressed, [this] { SearchDiet(m_ui->txtNewDiet->text()); });
    On(m_ui->cmdSearchDiet, &QToolButton::clicked, [this] { SearchDiet({}); });
    On(m_ui->cmdAddRemarks, &QPushButton::clicked, [this] { AddRemark(); });
    On(m_ui->Command1_0, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->Command1_0, m_ui->Command1_1);
    Load();
    m_ui->txtNewDiet->setFocus();    // Enter there opens the list of diets
}

frmPostDiet::~frmPostDiet() = default;

void frmPostDiet::Load()
{
    const Result current
        = m_station.database.Query(u"SELECT p.DietID, p.DietRemarks, d.Diet FROM PATIENT_DATA..tbPatient2 p "
                                   "LEFT JOIN BUILD_FILE..tbCoDiet d ON d.DietID = p.DietID WHERE p.IDNum = ?"_s,
                                   m_patient.admission);
    if (current.IsEmpty())
        return;
    m_dietCode = current.First().Trimmed(u"DietID");
    m_ui->txtOldDiet->setText(current.First().Trimmed(u"Diet"));
    m_oldRemarks = current.First().Text(u"DietRemarks");
    m_ui->txtRemarks->setPlainText(m_oldRemarks);
    if (m_station.settings.showDietCounsel) {    // other hospitals have no such column
        m_ui->chkCounsel->setChecked(m_station.database.Exists(
            u"SELECT 1 FROM PATIENT_DATA..tbPatient2 WHERE isDietCounseling = '1' AND IDNum = ?"_s,
            m_patient.admission));
    }
}

void frmPostDiet::SearchDiet(const QString &key)
{
    const auto diet = FindDiet(m_station, this, key);
    if (!diet)
        return;
    m_dietCode = diet->code;
    m_ui->txtNewDiet->setText(diet->name);
    m_ui->txtRemarks->setPlainText(diet->remarks);
}

void frmPostDiet::AddRemark()
{
    const auto remark = PickFrom(
        m_station, this,
        {u"Search Diet Remarks"_s,
         u"DIET REMARKS"_s,
         {{u"Code", u"Code"_s}, {u"Remarks", u"Description"_s, ColumnStyle::Rest}, {u"Status", u"Status"_s}},
         [this](const QString &text) {
             return m_station.database.Query(
                 u"SELECT Code, Remarks, Status FROM BUILD_FILE..tbCoDietRemarks WHERE Remarks LIKE ? ORDER BY "
                 "Remarks"_s,
                 text + u'%');
         }});
    if (!remark)
        return;
    const QString separator = m_ui->txtRemarks->toPlainText().trimmed().isEmpty() ? QString() : u"; "_s;
    if (!m_ui->txtRemarks->Append(separator + remark->Trimmed(u"Remarks")))
        Tell(this, u"The remarks have no room for this one."_s, Icon::Warning);
}

void frmPostDiet::Save()
{
    if (m_dietCode.isEmpty())
        return SearchDiet({});
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    m_posting.Post([&] { return Write(*user); },
                   [this] {
                       Tell(this, u"Successfully updated patient's diet."_s);
                       accept();
                   });
}

Receipt frmPostDiet::Write(const ActingUser &user)
{
    const QString moment = DateTimeText(m_station.database.Now());
    const QString remarks = WithCrLf(m_ui->txtRemarks->toPlainText());
    QVariantList order{m_patient.admission,
                       m_patient.hospitalNumber,
                       m_dietCode,
                       moment,
                       QString(remarks).replace(u'\'', u'`'),
                       user.name,
                       m_ui->chkExtraMeal->isChecked() ? u"Y"_s : u""_s};
    if (m_station.settings.showDietCounsel)
        order.append(m_ui->chkCounsel->isChecked() ? u"1"_s : u"0"_s);

    m_station.database.CallWith(u"STATION..Nurse_AppendDiet"_s, order);
    SaveStationLog(m_station, m_patient.admission,
                   u"OLDDIET:%1 OLDREMARKS:%2 NEWDIET:%3 NEWREMARKS:%4"_s.arg(m_ui->txtOldDiet->text(), m_oldRemarks,
                                                                              m_ui->txtNewDiet->text(), remarks),
                   user.id);
    return Receipt::Call(u"STATION..Quorvin_FindPostedDiet"_s, {m_patient.admission, moment, user.name});
}
