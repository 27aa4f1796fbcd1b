#pragma once

#include "data/Receipt.h"

#include <QPointer>
#include <QWidget>

#include <functional>
#include <optional>

struct Station;

// Stores a window's entries exactly once, also when the connection is lost during the commit. The window keeps one,
// `Posting m_posting{m_station, this};`, and once it has asked the nurse everything:
//
//     m_posting.Post([&] { return AddNursesNote(m_station, admission, note, user->id); },
//                    [this] { StartNextNote(); });
//
// After a commit without an answer it asks the hospital whether this very posting has arrived, and goes on as after a
// success or a failure. While the hospital cannot be asked, a notice lies over the window: the nurse can ask again or
// leave, but neither change her entries nor send them a second time.
class Posting : public QObject
{
    Q_OBJECT

public:
    using Failed = std::function<void(const std::exception &)>;

    Posting(Station &station, QWidget *window);

    // True when the entries are saved, false while that is not known. Throws when they are not saved.
    //
    // `write` runs in one transaction and returns its Receipt, or a struct with a field `receipt`.
    //
    // `then` is all that follows a success: it empties the entries first, then reads and prints. It is given the struct
    // of `write`, if that returns one. When `then` fails, the nurse is told that her entries are saved.
    //
    // `failed` is called when only a later "Check again" finds that nothing was saved; without it the nurse is told.
    //
    // `then` and `failed` may run long after Post has returned, so they must CAPTURE BY VALUE.
    template <typename Write, typename Then>
    bool Post(Write write, Then then, Failed failed = {})
    {
        return Send([&]() -> Sent {
            const auto written = write();
            if constexpr (std::is_same_v<decltype(written), const Receipt>)
                return {written, then, failed};
            else
                return {written.receipt, [then, written] { then(written); }, failed};
        });
    }

    // Whether it is still unknown if the last posting has arrived
    bool IsInDoubt() const { return m_sent.has_value(); }
    // Asks the hospital again, and ends as Post does. For a save that the nurse can call past the notice, from outside
    // the window.
    bool Settle();

private:
    struct Sent {
        Receipt receipt;
        std::function<void()> then;
        Failed failed;
        qsizetype rows = 0;    // that the receipt found just before the commit
    };

    bool Send(const std::function<Sent()> &write);
    qsizetype CountRows(const Receipt &receipt);
    std::optional<bool> HasArrived();    // nothing while it cannot be known
    void RunThen();
    void ShowNotice();
    void EndDoubt();

    Station &m_station;
    QWidget *const m_window;
    std::optional<Sent> m_sent;    // from the commit until its outcome is known
    QPointer<class DoubtNotice> m_notice;
};
