#include "frmSpecimenEntry.h"

#include "Packages.h"
#include "ui_frmSpecimenEntry.h"

frmSpecimenEntry::frmSpecimenEntry(Station &station, const Patient &patient, const QString &exam,
                                   const QList<NamedCode> &specimens, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSpecimenEntry>())
{
    m_ui->setupUi(this);
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    NamePatient(patient);
    SetMainButton(m_ui->cmdEnter);
    m_ui->lblExam->setText(exam);

    QSizePolicy keepsItsPlace = m_ui->grdSpecimen->sizePolicy();
    keepsItsPlace.setRetainSizeWhenHidden(true);
    m_ui->grdSpecimen->setSizePolicy(keepsItsPlace);
    m_ui->grdSpecimen->SetColumns({{0, u"Specimen"_s, ColumnStyle::Rest}});
    m_ui->grdSpecimen->SetStartRow(ListGrid::StartRow::None);    // one Enter too many takes none
    m_ui->grdSpecimen->Load([&] { return specimens; },
                            [](const NamedCode &specimen) { return QVariantList{specimen.name}; });
    m_ui->grdSpecimen->setFocus();

    On(m_ui->grdSpecimen, &ListGrid::Chosen, [this](int row) { Choose(row); });
    On(m_ui->txtSpecimen, &QLineEdit::textEdited, [this](const QString &text) {
        if (text.trimmed().isEmpty())
            ShowList();
    });
    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { ShowList(); });
    On(m_ui->cmdEnter, &QPushButton::clicked, [this] { Enter(); });
}

frmSpecimenEntry::~frmSpecimenEntry() = default;

void frmSpecimenEntry::Choose(int row)
{
    m_picked = m_ui->grdSpecimen->Item<NamedCode>(row);
    m_ui->txtSpecimen->setText(m_picked.name);
    m_ui->cmdEnter->setFocus();
    m_ui->grdSpecimen->hide();
}

void frmSpecimenEntry::ShowList()
{
    m_ui->grdSpecimen->show();
    m_ui->grdSpecimen->setFocus();
}

void frmSpecimenEntry::Enter()
{
    if (!m_picked.code.isEmpty() && m_ui->txtSpecimen->text().trimmed() == m_picked.name)
        return accept();
    Tell(this, u"Please choose the specimen from the list."_s);
    ShowList();
}

QString PickSpecimen(Station &station, QWidget *parent, const Patient &patient, const NamedCode &exam)
{
    const QList<NamedCode> specimens = ExamSpecimens(station, exam.code);
    if (specimens.size() < 2)
        return specimens.value(0).code;
    frmSpecimenEntry dialog(station, patient, exam.name, specimens, parent);
    dialog.exec();
    return dialog.PickedSpecimenCode();
}
