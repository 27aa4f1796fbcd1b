#pragma once

#include "UnsavedEntries.h"
#include "data/Errors.h"
#include "data/Station.h"

#include <QDialog>
#include <QMainWindow>
#include <QTimer>

#include <tuple>

class DateEdit;
class ListGrid;
class PatientStrip;
class QBoxLayout;
class QPushButton;
struct Patient;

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
    void On(Sender *sender, Signal signal, Action action, const QString &source = {})
    {
        QObject::connect(sender, signal, this, [this, action, source](auto... arguments) {
            Attempt([&] { CallWithFirst<sizeof...(arguments)>(action, std::forward_as_tuple(arguments...)); }, source);
        });
    }

    // The source says in the error log where it failed
    template <typename Action>
    bool Attempt(Action action, const QString &source = {})
    {
        try {
            action();
            return true;
        } catch (const std::exception &error) {
            ReportError(m_station, this, error, source);
            return false;
        }
    }

    // Opens one of the program's windows over this one. Refresh runs after it has closed, once the action
    // that opened it has come to its end.
    int RunModal(QDialog &window)
    {
        const int outcome = window.exec();
        QTimer::singleShot(0, this, [this] { RefreshAfterWindow(); });
        return outcome;
    }

    // Many a window saves and closes without a word: a failure here must not look like its own
    void RefreshAfterWindow()
    {
        try {
            Refresh();
        } catch (const std::exception &error) {
            ReportError(m_station, this, error, {},
                        u"This window could not be read anew. What was saved in the last one is saved."_s);
        }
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

// A dialog: Escape closes it, and asks first if something was entered and not saved. Enter moves on from box to box,
// also from an option, which Space chooses, and from the last one presses the default button. A box that is a
// CheckedEntry can keep the nurse in it.
// It fits the screen, and opens with the focus where its constructor put it, or else on its first box or list, or else
// on its main button.
class Window : public Guarded<QDialog>
{
    Q_OBJECT

public:
    Window(Station &station, QWidget *parent);

    int exec() override;    // refuses inside a transaction
    void setVisible(bool visible) override;

    bool HasUnsavedEntries() const;
    // AfterSave calls it, and with it Posting and SaveRecord. A window does so after any other save that leaves it
    // open, and when its boxes are given up.
    void ForgetEntries() { m_entries.Forget(); }

protected:
    // Puts the strip on top that says whom the dialog is for; a later call changes it
    void NamePatient(const Patient &patient);

    // Makes the row in which "close" stands the dialog's button row. That button calls Close, and Tab passes it. The
    // main action, null where there is none, is filled; Enter presses it only if it is also the default button.
    void SetButtons(QPushButton *main, QPushButton *close);
    void SetMainButton(QPushButton *main);

    // By itself the window notices what was entered into its boxes. One that keeps entries elsewhere says here whether
    // there are any.
    virtual bool HasEntries() const { return m_entries.HasAny(); }

    // Enter presses the button, which has the keys. Words that she types instead go into the box.
    void ExpectEnter(QPushButton *button, QWidget *box);
    // The box that takes what she types on a button and the like; null for none, or where the window has dealt with it.
    // What is marked there is replaced. By itself it is that of ExpectEnter, or a note, list or grid before it.
    virtual QWidget *FindBoxFor(QChar sign);

    virtual void Close();    // the closing button asks as Escape does, unless it cancels or accepts

    // For a closing button that asks each time, so that she no longer reads it. Where something entered would be lost,
    // it says so, and Enter stays.
    bool AskToLeave(const QString &question);

    // Before Escape, the title bar's X or another date drops what was entered: asks if there is anything to lose
    bool ConfirmDropEntries();
    virtual bool AskToDropEntries();

    // For a box whose date says what the window shows: calls "load" for another one, if nothing entered would be lost
    void OnOtherDate(DateEdit *box, const std::function<void()> &load);

    // The same for a list whose row fills the boxes. "taken" is the signal by which the nurse takes one; where she
    // keeps her entries, the row that she took before is current again. "show" gets -1 after a name that is not there.
    void OnOtherRow(ListGrid *list, void (ListGrid::*taken)(int), const std::function<void(int)> &show);

    // As Enter does, past tabs
    void MoveOn();

    bool event(QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void closeEvent(QCloseEvent *event) override;

private:
    QWidget *FirstFocus() const;
    void FitScreen();
    void PressEnter();

    UnsavedEntries m_entries{this};
    PatientStrip *m_strip = nullptr;
    QBoxLayout *m_buttonRow = nullptr;
    QPushButton *m_main = nullptr;
    QPushButton *m_close = nullptr;
    QWidget *m_typedInto = nullptr;    // while a button has the keys
    bool m_scrolls = false;
};
