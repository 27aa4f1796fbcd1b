#include "TypedAhead.h"

#include <QAbstractNativeEventFilter>
#include <QDeadlineTimer>
#include <QGuiApplication>
#include <QWindow>

#include <xcb/xcb.h>

namespace {

// Lets one key or click through at a time, since it may open or close a window. The others wait until that has happened
// and a window takes keys. Each is then sent to the program once more, as if the nurse had pressed it only now.
class TypedAheadFilter : public QObject, public QAbstractNativeEventFilter
{
public:
    explicit TypedAheadFilter(xcb_connection_t *screen) : QObject(qApp), m_screen(screen)
    {
        qApp->installNativeEventFilter(this);
        connect(qApp, &QGuiApplication::focusWindowChanged, this, [this] {
            if (m_patience.hasExpired())
                m_waiting.clear();    // they are too old: the nurse no longer has them in mind
            m_patience.setRemainingTime(patience);
            SendNext();
        });
    }

    bool nativeEventFilter(const QByteArray &, void *message, qintptr *) override
    {
        const auto &key = *static_cast<xcb_key_press_event_t *>(message);    // a click has the same form
        const int type = key.response_type & ~sentMark;
        if (type < XCB_KEY_PRESS || type > XCB_BUTTON_RELEASE)
            return false;
        const bool isNext = m_isSent ? key.response_type & sentMark : !m_isActing && m_waiting.isEmpty();
        if (isNext)
            m_isSent = false;
        if (isNext && (IsClick(key) || TakerOfKeys())) {
            m_isActing = true;
            m_patience.setRemainingTime(patience);
            QTimer::singleShot(0, this, [this] {
                m_isActing = false;
                SendNext();
            });
            return false;
        }
        if (m_patience.hasExpired()) {    // no window may keep the program from its keys for long
            m_waiting.clear();
            m_isSent = false;
            return false;
        }
        m_waiting.insert(isNext ? 0 : m_waiting.size(), key);
        SendNext();
        return true;
    }

private:
    static constexpr int sentMark = 0x80;      // X11 sets it in what a program has sent
    static constexpr int patience = 10'000;    // how long keys wait for a window, in milliseconds

    static bool IsClick(const xcb_key_press_event_t &key)
    {
        return (key.response_type & ~sentMark) >= XCB_BUTTON_PRESS;
    }

    // The window that takes keys now; null while there is none. A window behind a dialog takes no keys, nor does one
    // that has closed, nor the splash screen. A drop-down list always does: that of a file dialog belongs to no window,
    // and would seem to be behind the dialog.
    static const QWindow *TakerOfKeys()
    {
        const QWindow *focused = QGuiApplication::focusWindow(), *dialog = QGuiApplication::modalWindow();
        if (!focused || !focused->isVisible() || focused->type() == Qt::SplashScreen)
            return nullptr;
        const bool isBehind
            = dialog && dialog != focused && !dialog->isAncestorOf(focused) && focused->type() != Qt::Popup;
        return isBehind ? nullptr : focused;
    }

    void SendNext()
    {
        const QWindow *taker = TakerOfKeys();
        if (!taker || m_isActing || m_isSent || m_waiting.isEmpty())
            return;
        xcb_key_press_event_t key = m_waiting.takeFirst();
        const auto window = xcb_window_t(taker->winId());
        if (!IsClick(key))
            key.event = window;
        xcb_send_event(m_screen, false, window, XCB_EVENT_MASK_NO_EVENT, reinterpret_cast<const char *>(&key));
        xcb_flush(m_screen);
        m_isSent = true;
    }

    xcb_connection_t *m_screen;
    QList<xcb_key_press_event_t> m_waiting;
    QDeadlineTimer m_patience{0};
    bool m_isSent = false;      // the first that waited was sent again, and has not arrived yet
    bool m_isActing = false;    // the program still handles the key that was let through
};

}

void KeepTypedAhead()
{
    if (const auto *x11 = qGuiApp->nativeInterface<QNativeInterface::QX11Application>())
        new TypedAheadFilter(x11->connection());
}
