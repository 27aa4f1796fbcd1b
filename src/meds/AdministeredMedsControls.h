#pragma once

#include "frmAdministeredMeds.h"
#include "ui_frmAdministeredMeds.h"

// True names for numbered controls
struct frmAdministeredMeds::Controls : Ui::frmAdministeredMeds {
    QPushButton *&save = cmdOption_0;
};
