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

    // Runs the action. False when it failed; the nurse has then been told. The source says in the error log where.
    template <typename Action>
    bool Attempt(Action action, const QString &source = {})
    {
        try {
            action();
            return true;
        } catch (const std::exception &error) {
            ReportError(m_station, this, error, {}, source);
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

    // The same for a window whose constructor takes the station, these arguments and its parent
    template <typename Dialog, typename... Arguments>
    int OpenWindow(Arguments &&...arguments)
    {
        Dialog window(m_station, std::forward<Arguments>(arguments)..., this);
        return RunModal(window);
    }

    // Many windows save and close without a message. When Refresh then fails, the nurse must not think that the save
    // has failed.
    void RefreshAfterWindow()
    {
        try {
            Refresh();
        } catch (const std::exception &error) {
            ReportErrorAfterSave(m_station, this, error,
                                 u"This window could not be read anew. What was saved in the last one is saved."_s);
        }
    }

    // Reads again what this window shows
    virtual void Refresh() { }

    Station &m_station;

private:
    // Calls the action with as many of the signal's arguments as it takes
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
// also from an option, which Space chooses, and from the last one presses the default button. A CheckedEntry keeps the
// focus while it refuses what the nurse has typed.
// It fits the screen, and opens with the focus where its constructor put it, or else on its first box or list, or else
// on its main button.
class Window : public Guarded<QDialog>
{
    Q_OBJECT

public:
    Window(Station &station, QWidget *parent);

    int exec() override;    // refuses inside a transaction, and opens nothing for who has left the station at its lock
    void setVisible(bool visible) override;

    bool HasUnsavedEntries() const;
    // What stands in the boxes now is saved or given up, and no longer asked about. Posting, SaveRecord and AfterSave
    // call this by themselves; after any other save that leaves the window open, the window does.
    void ForgetEntries() { m_entries.Forget(); }

protected:
    // Puts the strip on top that says whom the dialog is for; a later call changes it
    void NamePatient(const Patient &patient);

    // Makes the row in which "close" stands the dialog's button row. That button calls Close, and Tab skips it. The
    // main button, null where there is none, is filled with colour; Enter presses it only if it is also the default.
    void SetButtons(QPushButton *main, QPushButton *close);
    void SetMainButton(QPushButton *main);

    // By itself the window notices what was entered into its boxes. One that keeps entries elsewhere says here whether
    // there are any.
    virtual bool HasEntries() const { return m_entries.HasAny(); }

    // Puts the focus on the button, so that Enter presses it. What the nurse types instead goes into the box.
    void ExpectEnter(QPushButton *button, QWidget *box);
    // When the nurse types a sign and the focus is not in a box, but on a button or an option: the box into which it
    // goes. Null for none, or where the window has acted on the sign itself. Without an override it is the box of
    // ExpectEnter, or else the note, list or entry grid before the button; what is marked there is replaced.
    virtual QWidget *FindBoxFor(QChar sign);

    // What the closing button does: asks as Escape does, but not where it is called "Cancel" or is the main button
    virtual void Close();

    // For a closing button that asks its question each time. The nurse presses Enter there without reading; so where
    // entries would be lost, the question begins with that, and Enter means No.
    bool AskToLeave(const QString &question);

    // Called before Escape, the title bar's X or another date would drop entries: asks whether it may. True without a
    // question where there are none.
    bool ConfirmDropEntries();
    virtual bool AskToDropEntries();    // that question, in the words of the window

    // For a box whose date says what the window shows: calls "load" for another date. Where the nurse then keeps her
    // entries, the former date comes back.
    void OnOtherDate(DateEdit *box, const std::function<void()> &load);

    // The same for a list whose row fills the boxes. "taken" is the signal by which the nurse chooses a row. "show"
    // gets -1 where no row fits what she has typed.
    void OnOtherRow(ListGrid *list, void (ListGrid::*taken)(int), const std::function<void(int)> &show);

    // Puts the focus on the next box, as Enter does; tabs are skipped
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
    QWidget *m_boxBehindButton = nullptr;    // of ExpectEnter
    bool m_scrolls = false;                  // it was too large for the screen
};
