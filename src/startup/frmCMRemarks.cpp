#include "frmCMRemarks.h"

#include "StandardRemarks.h"
#include "platform/boxes/Edits.h"
#include "ui_frmCMRemarks.h"

frmCMRemarks::frmCMRemarks(Station &station, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmCMRemarks>())
{
    m_ui->setupUi(this);
    ListGrid *const list = m_ui->mshFlexCMRemarks;
    list->SetColumns({{RemarkColumn::Code, u"Code"_s}, {RemarkColumn::Remark, u"Remark"_s, ColumnStyle::Wrapped}});
    list->SetEmptyText(u"The hospital has no standard remarks"_s);
    On(list, &ListGrid::Chosen, [this, list](int row) {
        m_selected = list->Record(row).Trimmed(RemarkColumn::Remark);
        accept();
    });
    SetButtons(nullptr, m_ui->cmdClose);
    Attempt([&] { list->Load([&] { return GetCMRemarks(station); }); });
}

frmCMRemarks::~frmCMRemarks() = default;

void AddCMRemark(Station &station, LimitedTextEdit &reason)
{
    frmCMRemarks picker(station, reason.window());
    picker.exec();
    reason.setFocus();
    const QString typed = reason.toPlainText();
    if (!typed.contains(picker.SelectedRemarks(), Qt::CaseInsensitive))
        reason.Append(typed.trimmed().isEmpty() ? picker.SelectedRemarks() : u", "_s + picker.SelectedRemarks());
}
