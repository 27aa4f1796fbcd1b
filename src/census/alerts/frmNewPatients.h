#pragma once

#include "dialogs/ListWindow.h"

// Who was admitted to the station and waits for it. An acknowledged patient comes onto the patient list; what an
// emergency visit still owes goes over to the admission's account.
class frmNewPatients : public ListWindow
{
    Q_OBJECT

public:
    frmNewPatients(Station &station, QWidget *parent);

    int exec() override;    // without anybody waiting it says so and does not open

private:
    Result Read() override;
    void Load() override;
    void Acknowledge();
};
