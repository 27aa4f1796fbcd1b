#pragma once

#include "ReturnWindow.h"

// What one location issued during the emergency visit goes back to it. An open request refuses nothing here, since the
// nurse could not revoke it.
class frmReturnER : public ReturnWindow
{
    Q_OBJECT

public:
    frmReturnER(Station &station, const ReturnScope &scope, const QString &chartAdmission, QWidget *parent);
};
