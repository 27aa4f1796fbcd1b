#include "frmSpecificDiagnosis.h"

#include "platform/messages/Messages.h"
#include "ui_frmSpecificDiagnosis.h"

frmSpecificDiagnosis::frmSpecificDiagnosis(Station &station, const Patient &patient, const QString &code,
                                           const QStringList &wordings, const QString &present, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmSpecificDiagnosis>())
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->txtICD->setText(code);
    m_ui->txtFinal->SetUpperCases(!station.settings.DisableAutoUCaseHBPS);
    m_ui->flxDiagnoses->SetColumns({{0, u"Description"_s, ColumnStyle::Wrapped}});
    m_ui->flxDiagnoses->Load([&] { return wordings; }, [](const QString &text) { return QVariantList{text}; });

    SetDescription(present);
    On(m_ui->flxDiagnoses, &ListGrid::Chosen, [this, wordings, isNew = present.isEmpty()](int row) {
        const QString before = Description();
        SetDescription(wordings.at(row));
        if (!isNew)
            return;
        if (Description() == before)
            return accept();    // a second Enter on the same wording
        // She may type the next code already: the list tells her that it has no such row, a button would swallow it
        m_ui->flxDiagnoses->setFocus();
    });
    On(m_ui->cmdOk, &QPushButton::clicked, [this] { Confirm(); });
    SetButtons(m_ui->cmdOk, m_ui->cmdCancel);
}

frmSpecificDiagnosis::~frmSpecificDiagnosis() = default;

void frmSpecificDiagnosis::SetDescription(const QString &text)
{
    m_ui->txtFinal->SetDescription(text);
    m_ui->txtFinal->setEnabled(!text.isEmpty());
    m_ui->txtFinal->setFocus();
}

QString frmSpecificDiagnosis::Description() const
{
    return m_ui->txtFinal->Description();
}

void frmSpecificDiagnosis::Confirm()
{
    if (Description().isEmpty())
        return Tell(this, u"Please provide description of final diagnosis."_s);
    accept();
}

std::optional<QString> DescribeDiagnosis(Station &station, QWidget *parent, const Patient &patient, const QString &code,
                                         const QStringList &wordings, const QString &present)
{
    frmSpecificDiagnosis dialog(station, patient, code, wordings, present, parent);
    return dialog.exec() == QDialog::Accepted ? std::optional(dialog.Description()) : std::nullopt;
}
