#pragma once

#include "DischargeOrderWindow.h"
#include "ui_DischargeOrderWindow.h"

// True names for numbered controls, for DischargeOrderWindow and for both forms that derive from it
struct DischargeOrderWindow::Controls : Ui::DischargeOrderWindow {
    QPushButton *&save = Command1_0;
    QPushButton *&send = Command1_1;
    QRadioButton *&covidOnly = optCovid_0;
    QRadioButton *&notCovidOnly = optCovid_1;
    QRadioButton *&covidUnanswered = optCovid_2;
    QRadioButton *&withOperation = optWithOperation_0;
    QRadioButton *&withoutOperation = optWithOperation_1;
};
