#pragma once

#include "data/Window.h"

namespace Ui {
class frmControlPanel;
}
struct SettingInfo;

// The hospital's settings, each under the name that the hospital's tables give it.
class frmControlPanel : public Window
{
    Q_OBJECT

public:
    frmControlPanel(Station &station, QWidget *parent);
    ~frmControlPanel() override;

    bool HasEntries() const override { return !m_changed.isEmpty(); }

private:
    void Fill();
    void Find(const QString &text);
    void MarkChanged(int row);
    void Save();

    const std::unique_ptr<Ui::frmControlPanel> m_ui;
    QSet<int> m_changed;    // rows, which are those of AllSettings()
};
