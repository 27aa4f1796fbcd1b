#pragma once

#include "VerifiedResults.h"
#include "window/Window.h"

class ListGrid;

namespace Ui {
class frmAutoPrint;
}

// The verified results that wait to be printed at the station, a tab for each department
class frmAutoPrint : public Window
{
    Q_OBJECT

public:
    frmAutoPrint(Station &station, QWidget *parent);
    ~frmAutoPrint() override;

    int exec() override;    // with nothing to print it says so, and does not open

private:
    struct Tab {
        VerifiedList source;
        ListGrid *list;
        bool isRead = false;
    };

    bool LoadAutoPrintLists();    // false when nothing is left
    void Load(Tab &tab);
    Tab &CurrentTab();
    void EnableButtons();

    void PrintSelection();
    void PrintAll();

    const std::unique_ptr<Ui::frmAutoPrint> m_ui;
    QList<Tab> m_tabs;
};
