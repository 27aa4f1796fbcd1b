#pragma once

#include "charges/posting/MarkUps.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class frmMarkupSettings;
}

// The mark-ups that nurses may add to a service. One is never deleted, only made inactive.
class frmMarkupSettings : public Window
{
    Q_OBJECT

public:
    frmMarkupSettings(Station &station, QWidget *parent);
    ~frmMarkupSettings() override;

private:
    void Load(const QString &beginning = {});
    void Search();
    bool ShowEntry(int row);
    void SetEditing(bool on);
    void Add();
    void Edit();
    void Save();
    void ShowSaved();

    const std::unique_ptr<Ui::frmMarkupSettings> m_ui;
    MarkUp m_loaded;
    Posting m_posting{m_station, this};
};
