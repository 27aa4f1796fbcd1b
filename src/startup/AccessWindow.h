#pragma once

#include "data/Window.h"

class QPlainTextEdit;

// A dialog that asks for an access code, which nobody can guess: after the fifth refusal in a row for the same user,
// each further answer comes later, by half a second and then twice as long each time, up to half a minute. The dialog
// says so and can be used meanwhile; who types on gets no answer to what was entered before.
class AccessWindow : public Window
{
    Q_OBJECT

protected:
    using Window::Window;

    // "answer" looks the code up, acts on it, and says whether it was right
    void Answer(const QString &userId, const std::function<bool()> &answer);

    // What stands in the box, in one line. The access code, typed there behind one key too many, is dropped: a reason
    // is stored and printed.
    static QString TakeReason(QPlainTextEdit &box, const QString &accessCode);

    // One Enter too many must not lead her ID into the access code, nor answer before the code is typed
    void keyPressEvent(QKeyEvent *event) override;

private:
    void StopWaiting();

    QTimer m_wait;
};
