#include "Nurse.h"

#include "Hospital.h"
#include "platform/Messages.h"
#include "platform/Theme.h"

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QDialog>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTest>
#include <QTextEdit>
#include <QTimer>

namespace {

struct ExpectedMessage {
    QString text;
    bool yes;
};

struct ExpectedWindow {
    QByteArray className;
    std::function<void(QWidget &)> action;
};

void Fail(const QString &text)
{
    QTest::qFail(text.toUtf8().constData(), __FILE__, __LINE__);
}

// Stands in for the nurse's eyes: sees each message and window as it opens
class Watcher : public QObject
{
public:
    Watcher()
    {
        AnswerMessages([this](const Message &message) { return Answer(message); });
        qApp->installEventFilter(this);
        ApplyTheme(*qApp);
    }

    bool eventFilter(QObject *object, QEvent *event) override
    {
        auto *dialog = event->type() == QEvent::Show ? qobject_cast<QDialog *>(object) : nullptr;
        if (dialog && dialog->isModal())
            QTimer::singleShot(0, dialog, [this, dialog] { Meet(*dialog); });
        return false;
    }

    QList<ExpectedMessage> messages;
    QList<ExpectedWindow> windows;
    bool isProving = false;
    QStringList told;

private:
    bool Answer(const Message &message)
    {
        told.append(message.text);
        if (!messages.isEmpty() && message.text.contains(messages.first().text))
            return messages.takeFirst().yes;
        if (!isProving)
            Fail(u"An unexpected message: "_s + message.text);
        return false;
    }

    void Meet(QDialog &dialog)
    {
        if (!windows.isEmpty() && windows.first().className == dialog.metaObject()->className()) {
            windows.takeFirst().action(dialog);
            return;
        }
        if (!isProving)
            Fail(u"An unexpected window: "_s + QString::fromLatin1(dialog.metaObject()->className()));
        dialog.done(QDialog::Rejected);
    }
};

Watcher &TheWatcher()
{
    static auto *watcher = new Watcher;
    return *watcher;
}

void Show(QWidget &window)
{
    TheWatcher();
    if (!window.isVisible())
        window.show();
}

// With QUORVIN_PICTURES naming a folder, a test leaves there how each window looked at its last click
void TakePicture(QWidget &window)
{
    const QString folder = qEnvironmentVariable("QUORVIN_PICTURES");
    if (!folder.isEmpty())
        window.grab().save(folder + u'/' + QString::fromLatin1(window.metaObject()->className()) + u".png"_s);
}

QStringList Entries(QWidget &window)
{
    QStringList entries;
    for (const QWidget *widget : window.findChildren<QWidget *>()) {
        if (const auto line = qobject_cast<const QLineEdit *>(widget))
            entries.append(line->text());
        else if (const auto plain = qobject_cast<const QPlainTextEdit *>(widget))
            entries.append(plain->toPlainText());
        else if (const auto rich = qobject_cast<const QTextEdit *>(widget))
            entries.append(rich->toPlainText());
        else if (const auto box = qobject_cast<const QComboBox *>(widget))
            entries.append(box->currentText());
        else if (const auto button = qobject_cast<const QAbstractButton *>(widget); button && button->isCheckable())
            entries.append(QString::number(button->isChecked()));
    }
    return entries;
}

}

QWidget *Find(QWidget &window, const QString &name)
{
    auto *widget = window.findChild<QWidget *>(name);
    if (!widget)
        qFatal("%s has no %s", window.metaObject()->className(), qPrintable(name));
    return widget;
}

void Type(QWidget &window, const QString &name, const QString &text)
{
    Show(window);
    QWidget *field = Find(window, name);
    if (!field->isEnabled() || !field->isVisibleTo(&window))
        Fail(name + u" takes no text now"_s);
    field->setFocus();
    QTest::keyClick(field, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(field, Qt::Key_Delete);
    if (auto *plain = qobject_cast<QPlainTextEdit *>(field))
        plain->insertPlainText(text);    // keyClicks cannot type a line's end or an accent there
    else if (auto *line = qobject_cast<QLineEdit *>(field))
        line->insert(text);
    else
        QTest::keyClicks(field, text);
}

void Click(QWidget &window, const QString &name)
{
    Show(window);
    auto &button = Find<QAbstractButton>(window, name);
    if (!button.isEnabled() || !button.isVisibleTo(&window))
        return Fail(name + u" cannot be clicked now"_s);
    TakePicture(window);
    button.setFocus();
    button.click();
}

void Press(QWidget &window, Qt::Key key, Qt::KeyboardModifiers modifiers)
{
    Show(window);
    QWidget *target = window.focusWidget() ? window.focusWidget() : &window;
    QTest::keyClick(target, key, modifiers);
}

void Choose(QWidget &window, const QString &grid, int row)
{
    Show(window);
    auto &list = Find<ListGrid>(window, grid);
    if (row < 0 || row >= list.Count())
        return Fail(grid + u" has no such row"_s);
    list.SetCurrentRow(row);
    Q_EMIT list.Chosen(row);
}

QString TextOf(QWidget &window, const QString &name)
{
    QWidget *widget = Find(window, name);
    const QVariant text = widget->property("plainText").isValid() ? widget->property("plainText") : widget->property("text");
    return text.toString();
}

void ExpectMessage(const QString &text, bool yes)
{
    TheWatcher().messages.append({text, yes});
}

void WhenAsked(const char *className, std::function<void(QWidget &)> action)
{
    TheWatcher().windows.append({className, std::move(action)});
}

std::function<void(QWidget &)> LogInAs(const QString &user, const QString &reason)
{
    return [user, reason](QWidget &dialog) {
        Type(dialog, u"txtUserID"_s, user);
        Type(dialog, u"txtAccessCode"_s, u"trial"_s);
        if (!reason.isEmpty())
            Type(dialog, u"txtReason"_s, reason);
        Click(dialog, u"cmdOK"_s);
        if (dialog.isVisible())
            static_cast<QDialog &>(dialog).reject();    // refused
    };
}

void CheckExpectations()
{
    Watcher &watcher = TheWatcher();
    QTest::qWait(1);    // what a closed window set off comes to its end
    for (const ExpectedMessage &message : std::exchange(watcher.messages, {}))
        Fail(u"This message never came: "_s + message.text);
    for (const ExpectedWindow &window : std::exchange(watcher.windows, {}))
        Fail(u"This window never opened: "_s + QString::fromLatin1(window.className));
    watcher.told.clear();
}

void ProveSave(Hospital &hospital, QWidget &window, const std::function<void()> &action)
{
    Watcher &watcher = TheWatcher();
    Show(window);
    Database &database = hospital.Station().database;
    const QByteArray before = hospital.Fingerprint();
    const QString failure = u"The cable was pulled."_s;

    for (int failing = 1; failing < 500; ++failing) {
        int sent = 0;
        bool isCommitted = false;
        bool hasFailed = false;
        QString failed;
        database.watch = [&](const QString &statement) {
            if (++sent == failing && !isCommitted) {
                hasFailed = true;
                failed = statement.left(60);
                throw DatabaseError(DatabaseError::Statement, failure);
            }
            isCommitted |= statement == u"COMMIT";
        };
        watcher.isProving = true;
        watcher.told.clear();
        const QStringList typed = Entries(window);
        action();
        QTest::qWait(1);
        watcher.isProving = false;
        database.watch = nullptr;
        if (!hasFailed) {
            if (hospital.Fingerprint() == before)
                Fail(u"The save stored nothing."_s);
            return;
        }
        watcher.messages.clear();
        watcher.windows.clear();
        const QString where = u" when statement %1 fails: %2"_s.arg(failing).arg(failed);
        if (hospital.Fingerprint() != before)
            return Fail(u"Something was stored"_s + where);
        if (!watcher.told.join(u'\n').contains(failure))
            return Fail(u"The nurse was not told"_s + where);
        if (Entries(window) != typed)
            return Fail(u"The window lost what was typed"_s + where);
    }
    Fail(u"The save never ended."_s);
}
