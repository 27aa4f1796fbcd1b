#pragma once

#include "Packages.h"
#include "window/Window.h"

// The nurse picks a package and leaves out what was not used. Nothing is written here.
class frmListPackage : public Window
{
    Q_OBJECT

public:
    // "entered" are the lines that stand on the sheet already
    frmListPackage(Station &station, const Patient &patient, const QList<ChargeLine> &entered, QWidget *parent);
    ~frmListPackage() override;

    QList<ChargeLine> ChosenLines() const;

private:
    void ClearItems();
    void ChoosePackage(const Package &package);
    QList<PackageItem> PrepareItems(const Package &package);
    bool ValidateItem(const PackageItem &item);
    void ToggleItem(int row);
    void SelectAll(bool on);
    void ShowSelection();
    void Accept();
    bool ConfirmRepeat(const QList<ChargeLine> &lines);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const Patient m_patient;
    const QList<ChargeLine> m_entered;
    QList<PackageItem> m_items;       // of the package that was loaded last
    bool m_isShortOfStock = false;    // the stock of one item is too small
};
