#include "TypedAhead.h"

#include <QAbstractNativeEventFilter>
#include <QDeadlineTimer>
#include <QGuiApplication>
#include <QWindow>

#include <xcb/xcb.h>

namespace {

// Lets one key or click through at a time, since it may open or close a window, and holds back the others until that
// has happened and a window takes them. They then come again from the screen, as if she had typed them only now.
class TypedAheadFilter : public QObject, public QAbstractNativeEventFilter
{
public:
    explicit TypedAheadFilter(xcb_connection_t *screen) : QObject(qApp), m_screen(screen)
    {
        qApp->installNativeEventFilter(this);
        connect(qApp, &QGuiApplication::focusWindowChanged, this, [this] {
            if (m_patience.hasExpired())
                m_waiting.clear();    // she has been away, and would not know them any more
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
        if (isNext && (IsClick(key) || TakerOfKeys())) {
            m_isSent = false;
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
        m_isSent &= !isNext;
        SendNext();
        return true;
    }

private:
    static constexpr int sentMark = 0x80;
    static constexpr int patience = 10'000;    // milliseconds

    static bool IsClick(const xcb_key_press_event_t &key)
    {
        return (key.response_type & ~sentMark) >= XCB_BUTTON_PRESS;
    }

    // A window behind a dialog takes none, nor one that has closed, nor the splash screen. A list that drops down does,
    // whoever has opened it: the one of a file dialog belongs to no window.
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
    bool m_isSent = false;      // the next one, which has not come back yet
    bool m_isActing = false;    // the one that was let through
};

}

void KeepTypedAhead()
{
    if (const auto *x11 = qGuiApp->nativeInterface<QNativeInterface::QX11Application>())
        new TypedAheadFilter(x11->connection());
}
