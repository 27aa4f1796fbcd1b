#pragma once

#include "window/Window.h"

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

private:
    using Values = QHash<QString, QString>;    // by the setting's name, as the panel shows them

    bool HasEntries() const override;
    void Fill();
    void ShowValues(const Values &values);
    void Find(const QString &text);
    Values Entered() const;
    void ShowChangeCount();
    QVariant CheckedValue(int row, const QString &text);
    void Save();

    const std::unique_ptr<Ui::frmControlPanel> m_ui;
    Values m_loaded;
};
