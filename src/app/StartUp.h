#pragma once

#include "SingleInstance.h"
#include "data/Station.h"
#include "platform/database/Database.h"

#include <memory>

// From the start of the program to the nurse's census, in the order that the hospital knows.
class StartUp
{
public:
    StartUp();

    int Run();

    // The steps, each with its own message when it ends the start. Public for tests.
    std::unique_ptr<Database> Connect();
    bool LogIn(Station &station);
    bool PassMaintenance(Station &station);
    enum class Choice { None, Preset, Chooser };
    Choice ChooseStation(Station &station);
    int Work(Station &station);

private:
    bool CloseOtherCopy();
    void OpenCensus(Station &station);

    SingleInstance m_instance;
};
