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
    using Window::Window;

    // "answer" looks the code up, acts on it, and says whether it was right
    void Answer(const QString &userId, const std::function<bool()> &answer);

    // What stands in the box, in one line. The access code is dropped, which she may have typed there: a reason is
    // stored and printed.
    static QString TakeReason(QPlainTextEdit &box, QString accessCode);

    // One Enter or Tab too many must not lead her ID into the access code, nor the code into the reason, where it could
    // be read
    bool focusNextPrevChild(bool isNext) override;

    // Enter leads from the code to the reason, but answers where that stands there already, as behind a refusal
    void keyPressEvent(QKeyEvent *event) override;

private:
    void StopWaiting();

    QTimer m_wait;
};
