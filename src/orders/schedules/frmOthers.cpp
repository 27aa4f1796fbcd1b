#include "frmOthers.h"

#include "ui_frmOthers.h"

#include <QKeyEvent>

namespace {

Clearances::Finding FindingOf(const QRadioButton *plus, const QRadioButton *minus)
{
    return plus->isChecked() ? Clearances::Positive : minus->isChecked() ? Clearances::Negative : Clearances::NotGiven;
}

}

frmOthers::frmOthers(Station &station, const Patient &patient, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmOthers>())
{
    m_ui->setupUi(this);
    setWindowFlag(Qt::WindowCloseButtonHint, false);
    NamePatient(patient);
    SetButtons(m_ui->cmdExit, m_ui->cmdExit);
    m_ui->opt1_0->setFocus();
}

frmOthers::~frmOthers() = default;

Clearances frmOthers::Entered() const
{
    return {.con = FindingOf(m_ui->opt1_0, m_ui->opt1_1),
            .bo = FindingOf(m_ui->opt2_0, m_ui->opt2_1),
            .blood = FindingOf(m_ui->opt3_0, m_ui->opt3_1),
            .cpp = FindingOf(m_ui->opt4_0, m_ui->opt4_1),
            .bloodText = m_ui->txtBlood->toPlainText(),
            .boText = m_ui->txtBO->toPlainText()};
}

void frmOthers::keyPressEvent(QKeyEvent *event)
{
    if (event->key() != Qt::Key_Escape)
        Window::keyPressEvent(event);
}

// What the nurse types while an option has the focus is the remark beside it
QWidget *frmOthers::FindBoxFor(QChar sign)
{
    const QWidget *group = focusWidget() ? focusWidget()->parentWidget() : nullptr;
    return group == m_ui->fraClearance2 ? m_ui->txtBO
        : group == m_ui->fraClearance3  ? m_ui->txtBlood
                                        : Window::FindBoxFor(sign);
}

Clearances AskClearances(Station &station, QWidget *parent, const Patient &patient)
{
    frmOthers dialog(station, patient, parent);
    dialog.exec();
    return dialog.Entered();
}
