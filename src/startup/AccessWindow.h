#pragma once

#include "window/Window.h"

class QPlainTextEdit;

// A dialog that asks for an access code, which nobody can guess: after the fifth refusal in a row for the same user,
// each further answer comes later, by half a second and then twice as long each time, up to half a minute. The dialog
// says so and can be used meanwhile; who types on gets no answer to what was entered before.
class AccessWindow : public Window
{
    Q_OBJECT

protected:
    // Counted and logged in place of a user by a dialog that asks for the administration code alone
    static inline const QString administration = u"ADMINISTRATION"_s;

    using Window::Window;

    // Runs "answer", which looks the code up, acts on it and says whether it was right: at once, or after the wait that
    // this user's refusals have earned
    void Answer(const QString &userId, const std::function<bool()> &answer);

    // The reason that stands in the box, in one line. Where the nurse has typed her access code there by mistake, the
    // box is emptied: a reason is stored and printed.
    static QString TakeReason(QPlainTextEdit &box, QString accessCode);

    // Enter and Tab stay in a box that is empty. One press too many would otherwise lead past it, and the access code
    // would be typed into the reason, where it can be read.
    bool focusNextPrevChild(bool isNext) override;

    // Enter leads from the access code to the reason. Where a reason stands there already, such as after a refused
    // code, it presses OK.
    void keyPressEvent(QKeyEvent *event) override;

private:
    void StopWaiting();

    QTimer m_wait;
};
