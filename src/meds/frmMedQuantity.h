#pragma once

#include "Medicines.h"
#include "window/Window.h"

namespace Ui {
class frmMedQuantity;
}

// Takes a dose as an amount, such as 2 of 10 mL. It stores nothing: its entry is saved with the dose.
class frmMedQuantity : public Window
{
    Q_OBJECT

public:
    frmMedQuantity(Station &station, const Patient &patient, const MedicineLeft &medicine, QWidget *parent);
    ~frmMedQuantity() override;

    const std::optional<AdvancedEntry> &Entry() const { return m_entry; }

private:
    void Load();
    void Save();

    const std::unique_ptr<Ui::frmMedQuantity> m_ui;
    const MedicineLeft m_medicine;
    std::optional<AdvancedEntry> m_entry;
};

// Nothing when the nurse closes the window
std::optional<AdvancedEntry> AskAdvancedEntry(Station &station, QWidget *parent, const Patient &patient,
                                              const MedicineLeft &medicine);
