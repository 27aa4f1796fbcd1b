#pragma once

#include "ReturnWindow.h"

// What one location issued during the emergency visit goes back to it. Unlike frmReturn it takes an item with an open
// return request: the nurse has no list here in which she could revoke that.
class frmReturnER : public ReturnWindow
{
    Q_OBJECT

public:
    frmReturnER(Station &station, const ReturnScope &scope, const QString &chartAdmission, QWidget *parent);
};
