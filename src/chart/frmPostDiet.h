#pragma once

#include "data/Patient.h"
#include "nursing/Diet.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class frmPostDiet;
}

// What the kitchen sends the patient from now on.
class frmPostDiet : public Window
{
    Q_OBJECT

public:
    frmPostDiet(Station &station, const Patient &patient, QWidget *parent);
    ~frmPostDiet() override;

protected:
    bool focusNextPrevChild(bool next) override;

private:
    void Load();
    void SearchDiet(const QString &key);
    void AddRemark();
    void Save();

    const std::unique_ptr<Ui::frmPostDiet> m_ui;
    const Patient m_patient;
    DietOrder m_loaded;
    DietOrder m_chosen;    // the present diet until another is chosen
    Posting m_posting{m_station, this};
};
