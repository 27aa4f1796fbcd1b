#include "AfterSave.h"

#include "Errors.h"

void AfterSave(Station &station, QWidget *window, const std::function<void()> &then, const QString &outcome)
{
    try {
        then();
    } catch (const std::exception &error) {
        ReportError(station, window, error, {}, outcome);
    }
}
