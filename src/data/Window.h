#pragma once

#include "Errors.h"
#include "Station.h"

#include <QDialog>
#include <QMainWindow>
#include <QTimer>

#include <tuple>

// The base of every window: whatever a button or a timer sets off runs under one guard, which tells a
// failure to the nurse and leaves the window as she had it.
template <typename Base>
class Guarded : public Base
{
public:
    template <typename... Arguments>
    explicit Guarded(Station &station, Arguments... arguments) : Base(arguments...), m_station(station)
    {
    }

protected:
    // Connects a signal to what shall be done; the action may take fewer arguments than the signal has
    template <typename Sender, typename Signal, typename Action>
    void On(Sender *sender, Signal signal, Action action)
    {
        QObject::connect(sender, signal, this, [this, action](auto... arguments) {
            Attempt([&] { CallWithFirst<sizeof...(arguments)>(action, std::forward_as_tuple(arguments...)); });
        });
    }

    template <typename Action>
    bool Attempt(Action action)
    {
        try {
            action();
            return true;
        } catch (const std::exception &error) {
            ReportError(m_station, this, error);
            return false;
        }
    }

    // Opens one of the program's windows over this one. Refresh runs after it has closed, once the action
    // that opened it has come to its end.
    int RunModal(QDialog &window)
    {
        const int outcome = window.exec();
        QTimer::singleShot(0, this, [this] { Attempt([this] { Refresh(); }); });
        return outcome;
    }

    // The same for a window that takes the station, these arguments and its parent
    template <typename Dialog, typename... Arguments>
    int OpenWindow(Arguments &&...arguments)
    {
        Dialog window(m_station, std::forward<Arguments>(arguments)..., this);
        return RunModal(window);
    }

    virtual void Refresh() { }

    Station &m_station;

private:
    // With as many of a signal's arguments as the action takes
    template <size_t Count, typename Action, typename Arguments>
    static void CallWithFirst(const Action &action, const Arguments &arguments)
    {
        [&]<size_t... I>(std::index_sequence<I...>)
        {
            if constexpr (std::is_invocable_v<Action, std::tuple_element_t<I, Arguments>...>)
                action(std::get<I>(arguments)...);
            else
                CallWithFirst<Count - 1>(action, arguments);
        }
        (std::make_index_sequence<Count>{});
    }
};

// A dialog: Escape closes it, Enter moves on to the next field and from the last one presses the default button.
class Window : public Guarded<QDialog>
{
    Q_OBJECT

public:
    Window(Station &station, QWidget *parent);

protected:
    void keyPressEvent(QKeyEvent *event) override;
};
