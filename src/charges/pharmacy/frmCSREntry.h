#pragma once

#include "RequestWindow.h"

// Asks central supply for supplies
class frmCSREntry : public RequestWindow
{
    Q_OBJECT

public:
    frmCSREntry(Station &station, const Patient &patient, const std::optional<Approval> &approval, QWidget *parent);
};
