#include "AfterSave.h"

#include "Window.h"

void AfterRemoval(Station &station, QWidget *window, const std::function<void()> &then, const QString &outcome)
{
    try {
        then();
    } catch (const std::exception &error) {
        ReportErrorAfterSave(station, window, error, outcome);
    }
}

void AfterSave(Station &station, QWidget *window, const std::function<void()> &then, const QString &outcome)
{
    AfterRemoval(station, window, then, outcome);
    if (auto *saved = window ? qobject_cast<Window *>(window->window()) : nullptr)
        saved->ForgetEntries();
}
