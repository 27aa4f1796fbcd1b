#include "frmPHICRVS.h"

#include "CaseRates.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"
#include "ui_frmPHICRVS.h"

#include <QKeyEvent>

frmPHICRVS::frmPHICRVS(Station &station, const QString &key, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPHICRVS>())
{
    m_ui->setupUi(this);
    m_ui->mshflexEntry->SetColumns({{u"RVSCODE", u"PHIC Code"_s},
                                    {u"DESCRIPTION", u"Description"_s, ColumnStyle::Wrapped},
                                    {u"UNIT", u"Unit"_s, ColumnStyle::Number},
                                    {u"Amount", u"Hosp. Fee"_s},
                                    {u"PF", u"Prof. Fee"_s}});
    m_ui->mshflexEntry->SetEmptyText(u"No procedure holds this text"_s);
    m_ui->mshflexEntry->FollowKeysOf(m_ui->txtKey);
    m_ui->txtKey->setText(key);
    On(m_ui->cmdSearch, &QPushButton::clicked, [this] { LoadRvsMatches(); });
    // While she types no procedure stays marked, so that Enter searches and does not take one that was found before
    On(m_ui->txtKey, &QLineEdit::textEdited, [this] { m_ui->mshflexEntry->SetCurrentRow(-1); });
    On(m_ui->mshflexEntry, &ListGrid::Chosen, [this] { Select(); });
    On(m_ui->cmdSelect, &QPushButton::clicked, [this] { Select(); });
    SetButtons(m_ui->cmdSelect, m_ui->cmdClose);
    Attempt([this] { LoadRvsMatches(); });
}

frmPHICRVS::~frmPHICRVS() = default;

void frmPHICRVS::keyPressEvent(QKeyEvent *event)
{
    if (focusWidget() == m_ui->txtKey && IsEnter(event->key()))
        m_ui->cmdSelect->click();
    else
        Window::keyPressEvent(event);
}

void frmPHICRVS::LoadRvsMatches()
{
    ListGrid &list = *m_ui->mshflexEntry;
    const QString text = m_ui->txtKey->text();
    list.LoadMatches(text, [&] { return FindProcedures(m_station, text); });
    if (list.Count() == 0)
        return Tell(this, u"Sorry, no match for code or description was found."_s);
    for (int row = 0; row < list.Count(); ++row) {
        const Row procedure = list.Record(row);
        const Money doctorsShare = procedure.Amount(u"PF");
        list.SetText(row, u"Amount", PlainNumber((procedure.Amount(u"Amount") - doctorsShare).ToDouble()));
        list.SetText(row, u"PF", PlainNumber(doctorsShare.ToDouble()));
    }
    m_ui->txtKey->setFocus();
}

void frmPHICRVS::Select()
{
    m_ui->mshflexEntry->RefuseSeveral();
    const auto procedure = m_ui->mshflexEntry->Selected();
    if (!procedure)
        return LoadRvsMatches();
    m_code = procedure->Trimmed(u"RVSCODE");
    accept();
}

std::optional<QString> PickProcedure(Station &station, QWidget *parent, const QString &key)
{
    frmPHICRVS dialog(station, key, parent);
    dialog.exec();
    return dialog.PHICCode();
}
