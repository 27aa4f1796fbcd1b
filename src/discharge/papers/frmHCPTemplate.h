#pragma once

#include "CareBoxes.h"
#include "window/Posting.h"
#include "window/Window.h"

class QLineEdit;
namespace Ui {
class frmHCPTemplate;
}

// Where a station keeps its templates for home care plans
class frmHCPTemplate : public Window
{
    Q_OBJECT

public:
    frmHCPTemplate(Station &station, QWidget *parent);
    ~frmHCPTemplate() override;

    void reject() override;    // while the closing button says "Cancel", it only takes the entry back

private:
    enum class Mode { Empty, Viewing, Entering, Cancelled };

    QLineEdit &TitleBox() const;
    QLineEdit &CodeBox() const;
    CareBoxes Texts() const;
    void LoadTemplateList();
    void Show(const CareTemplate &shown, Mode mode);
    void EmptyBoxes(Mode mode);
    void SetMode(Mode mode);
    void Save();

    const std::unique_ptr<Ui::frmHCPTemplate> m_ui;
    CareTemplate m_shown;
    Posting m_posting{m_station, this};
    bool m_closeCancels = false;    // the closing button says "Cancel", also after a save
};
