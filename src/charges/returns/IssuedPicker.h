#pragma once

#include "Issued.h"
#include "window/Window.h"

class ListGrid;

namespace Ui {
class IssuedPicker;
}

// Picks an item that was issued, and the slip that it goes back on
class IssuedPicker : public Window
{
    Q_OBJECT

public:
    ~IssuedPicker() override;

    std::optional<IssuedItem> Pick();

protected:
    // Without a slip, the nurse chooses that as well
    IssuedPicker(Station &station, const ReturnScope &scope, const QString &slip, QWidget *parent);

    void SetTitles(const QString &window, const QString &list);
    void Search(const QString &item);    // as if she typed it in the list

private:
    QString CurrentItem() const;
    QString CurrentSlip() const;
    void LoadCSlip();
    void LoadDetails();
    void Confirm();

    const std::unique_ptr<Ui::IssuedPicker> m_ui;
    const ReturnScope m_scope;
    const QString m_slip;
    std::optional<IssuedItem> m_picked;
};

// Among all issued items; the nurse also chooses the slip
class frmIssuedMedsByDrugs : public IssuedPicker
{
    Q_OBJECT

public:
    frmIssuedMedsByDrugs(Station &station, const ReturnScope &scope, const QString &item, QWidget *parent);
};

// Among the items of one slip
class frmIssuedMeds : public IssuedPicker
{
    Q_OBJECT

public:
    frmIssuedMeds(Station &station, const ReturnScope &scope, const QString &slip, QWidget *parent);
};
