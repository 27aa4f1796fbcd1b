#pragma once

#include <QHash>
#include <QMenu>

#include <functional>

struct Patient;
struct ReportCommand;
struct Settings;
struct Station;

// What a right click on a patient of the census offers. The sites XJ and VARPE each have a menu of their own.
class PatientMenu
{
public:
    PatientMenu(Station &station, QWidget *census);

    static bool OpensDuringTransfer(const Settings &settings);

    // Pops up, and does for this admission what the nurse chooses. False when she chose nothing.
    bool Offer(const QString &admission, const QPoint &position);

private:
    using Command = std::function<void(const Patient &)>;

    void AddGeneralEntries();
    void AddSurgicalEntries();
    void AddPrecautions();
    void AddReport(const ReportCommand *report);    // nothing for null
    void Add(const QString &name, const QString &caption, const Command &command);
    template <typename Dialog>
    Command Opens(auto... further);

    Station &m_station;
    QWidget *const m_census;
    QMenu m_menu;
    QHash<QAction *, Command> m_commands;
};
