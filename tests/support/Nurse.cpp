#include "Nurse.h"

#include "Hospital.h"
#include "Screen.h"
#include "platform/boxes/MomentBoxes.h"
#include "platform/look/Theme.h"
#include "platform/messages/Messages.h"
#include "window/PatientStrip.h"
#include "window/Posting.h"

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QDialog>
#include <QLineEdit>
#include <QMenu>
#include <QPlainTextEdit>
#include <QPointer>
#include <QPushButton>
#include <QRadioButton>
#include <QTest>
#include <QTextDocumentFragment>
#include <QTextEdit>
#include <QTimer>

namespace {

struct ExpectedMessage {
    QString text;
    Answer answer;
    Where where;
};

struct ExpectedWindow {
    QByteArray className;
    std::function<void(QWidget &)> action;
    Where where;
};

[[maybe_unused]] const bool hasWardScreen = UseWardScreen();

void CheckAltKeys(const QWidget &window, Where where)
{
    for (const QString &clash : AltKeyClashes(window))
        Fail(u"One Alt key for two things in %1: %2"_s.arg(QLatin1StringView(window.metaObject()->className()), clash),
             where);
}

// Stands in for the nurse's eyes: sees each message and window as it opens
class Watcher : public QObject
{
public:
    Watcher()
    {
        AnswerMessages([this](const Message &message) { return Read(message); });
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
    Where lastAction;

private:
    bool Read(const Message &message)
    {
        told.append(message.text);
        if (!messages.isEmpty() && message.text.contains(messages.first().text))
            return messages.takeFirst().answer == Answer::Yes;
        if (!isProving)
            Fail(u"An unexpected message: "_s + message.text, lastAction);
        return false;
    }

    void Meet(QDialog &dialog)
    {
        if (!windows.isEmpty() && windows.first().className == dialog.metaObject()->className()) {
            const QPointer<QDialog> open(&dialog);
            CheckAltKeys(dialog, windows.first().where);
            windows.takeFirst().action(dialog);
            if (QTest::currentTestFailed() && open && open->isVisible())
                open->done(QDialog::Rejected);    // or the failed test would wait for it for ever
            return;
        }
        if (!isProving)
            Fail(u"An unexpected window: "_s + QString::fromLatin1(dialog.metaObject()->className()), lastAction);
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
    CheckAltKeys(*window.window(), TheWatcher().lastAction);
}

// With QUORVIN_PICTURES naming a folder, a test leaves there how each window looked at its last click
void TakePicture(QWidget &window)
{
    const QString folder = qEnvironmentVariable("QUORVIN_PICTURES");
    if (!folder.isEmpty())
        window.grab().save(folder + u'/' + QString::fromLatin1(window.metaObject()->className()) + u".png"_s);
}

// Through the window system, so that the row is found as under a real pointer
using MouseAction = std::function<void(QWindow *, QPoint)>;

void PointAtRow(QWidget &window, const QString &grid, int row, Where where, const MouseAction &action)
{
    Show(window);
    TheWatcher().lastAction = where;
    auto &list = Find<QTableView>(window, grid, where);
    if (!list.model() || row < 0 || row >= list.model()->rowCount())
        return Fail(grid + u" has no such row"_s, where);
    if (!list.isEnabled() || !list.isVisible())
        return Fail(grid + u" cannot be clicked now"_s, where);
    // She sees the rows before she clicks
    QTest::qWait(1);
    if (const auto *rows = qobject_cast<const ListGrid *>(&list);
        rows && !QTest::qWaitFor([rows] { return rows->TakesClicks(); }))
        return Fail(grid + u" takes no clicks"_s, where);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::LayoutRequest);
    list.scrollTo(list.model()->index(row, list.columnAt(0)));
    const QPoint inRow(qMin(40, list.horizontalHeader()->length() / 2),
                       list.rowViewportPosition(row) + list.rowHeight(row) / 2);
    QWindow *screen = list.window()->windowHandle();
    const QPoint place = list.viewport()->mapTo(list.window(), inRow);
    QTest::mouseMove(screen, place - QPoint(1, 0));    // also where it has rested since the last window
    action(screen, place);
}

// The entry, after the entries of the sub-menus that lead to it
QList<QAction *> PathTo(const QMenu &menu, const QString &entry)
{
    for (QAction *action : menu.actions()) {
        if (!action->isVisible() || !action->isEnabled())
            continue;
        if (action->objectName() == entry || action->text() == entry)
            return {action};
        if (const auto below = action->menu() ? PathTo(*action->menu(), entry) : QList<QAction *>(); !below.isEmpty())
            return QList{action} + below;
    }
    return {};
}

QStringList Entries(QWidget &window)
{
    QStringList entries;
    QList<const QWidget *> clocks;    // a time that nobody has entered goes on by itself
    for (const MomentBoxes *moment : window.findChildren<MomentBoxes *>()) {
        if (moment->FollowsClock())
            clocks.append(moment->TimeBox());
    }
    for (const QWidget *widget : window.findChildren<QWidget *>()) {
        if (clocks.contains(widget->parentWidget()))
            continue;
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

void Fail(const QString &text, Where where)
{
    QTest::qFail(text.toUtf8().constData(), where.file_name(), int(where.line()));
}

QWidget *Find(QWidget &window, const QString &name, Where where)
{
    return &Find<QWidget>(window, name, where);
}

void Type(QWidget &window, const QString &name, const QString &text, Where where)
{
    Show(window);
    QWidget *field = Find(window, name, where);
    if (!field->isEnabled() || !field->isVisibleTo(&window))
        Fail(name + u" takes no text now"_s, where);
    field->setFocus();
    QTest::keyClick(field, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(field, Qt::Key_Delete);
    QInputMethodEvent typed;    // keyClicks cannot type a line's end or an accent
    typed.setCommitString(text);
    if (qobject_cast<QPlainTextEdit *>(field))
        QApplication::sendEvent(field, &typed);
    else if (auto *line = qobject_cast<QLineEdit *>(field))
        line->insert(text);
    else
        QTest::keyClicks(field, text);
}

void TypeKeys(QWidget &window, const QString &keys)
{
    for (const QChar key : keys) {
        if (key == u'\n' || key == u'\t') {
            Press(window, key == u'\n' ? Qt::Key_Return : Qt::Key_Tab);
            continue;
        }
        Show(window);
        QTest::sendKeyEvent(QTest::Click, window.focusWidget() ? window.focusWidget() : &window,
                            Qt::Key(key.toUpper().unicode()), QString(key), Qt::NoModifier);
    }
}

void Click(QWidget &window, const QString &name, Where where)
{
    Show(window);
    TheWatcher().lastAction = where;
    auto *button = qobject_cast<QAbstractButton *>(Find(window, name, where));
    if (!button || !button->isEnabled() || !button->isVisibleTo(&window))
        return Fail(name + u" cannot be clicked now"_s, where);
    TakePicture(window);
    const bool hasBox = qobject_cast<QCheckBox *>(button) || qobject_cast<QRadioButton *>(button);
    QTest::mouseClick(button, Qt::LeftButton, {}, hasBox ? QPoint(6, button->height() / 2) : button->rect().center());
}

void Press(QWidget &window, Qt::Key key, Qt::KeyboardModifiers modifiers)
{
    Show(window);
    QWidget *target = window.focusWidget() ? window.focusWidget() : &window;
    QTest::keyClick(target, key, modifiers);
}

void PressAlt(QWidget &window, Qt::Key key)
{
    Show(window);
    window.activateWindow();
    if (!QTest::qWaitForWindowActive(window.window()))
        return Fail(u"The window does not take the keys"_s);
    QTest::keyClick(window.window()->windowHandle(), key, Qt::AltModifier);
    QTest::qWait(150);    // Qt shows the button pressed before it clicks
}

void ClickRow(QWidget &window, const QString &grid, int row, Where where)
{
    PointAtRow(window, grid, row, where,
               [](QWindow *screen, QPoint point) { QTest::mouseClick(screen, Qt::LeftButton, {}, point); });
}

void ClickCell(QWidget &window, const QString &grid, int row, int column, Where where)
{
    Show(window);
    TheWatcher().lastAction = where;
    auto &table = Find<QTableView>(window, grid, where);
    if (!table.isEnabled() || !table.isVisible() || !table.model()->hasIndex(row, column))
        return Fail(grid + u" has no such cell to click"_s, where);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::LayoutRequest);
    const QModelIndex cell = table.model()->index(row, column);
    table.scrollTo(cell);
    QTest::mouseClick(table.window()->windowHandle(), Qt::LeftButton, {},
                      table.viewport()->mapTo(table.window(), table.visualRect(cell).center()));
}

void Choose(QWidget &window, const QString &grid, int row, Where where)
{
    // Each click in a dialog that the first click opens moves the test's clock on; a nurse's second click is not later
    PointAtRow(window, grid, row, where, [](QWindow *screen, QPoint point) {
        const int start = QTest::lastMouseTimestamp;
        QTest::mouseClick(screen, Qt::LeftButton, {}, point);
        const int end = std::exchange(QTest::lastMouseTimestamp, start + 10);
        QTest::mouseClick(screen, Qt::LeftButton, {}, point);
        QTest::lastMouseTimestamp = qMax(end, QTest::lastMouseTimestamp);
    });
}

void RightClick(QWidget &window, const QString &grid, int row, const std::function<void(QMenu &)> &inMenu, Where where)
{
    bool hasOpened = false;
    QTimer waiting;
    QObject::connect(&waiting, &QTimer::timeout, [&] {
        const QPointer menu = qobject_cast<QMenu *>(QApplication::activePopupWidget());
        if (!menu || std::exchange(hasOpened, true))
            return;
        inMenu(*menu);
        if (menu)
            menu->close();
    });
    waiting.start(1);
    PointAtRow(window, grid, row, where,
               [](QWindow *screen, QPoint point) { QTest::mouseClick(screen, Qt::RightButton, {}, point); });
    if (!hasOpened)
        Fail(u"No menu opened over "_s + grid, where);
}

void Pick(QMenu &menu, const QString &entry, Where where)
{
    const QList<QAction *> path = PathTo(menu, entry);
    if (path.isEmpty())
        return Fail(u"The menu does not offer "_s + entry, where);
    TheWatcher().lastAction = where;
    QMenu *open = &menu;
    for (QAction *action : path) {
        QMenu *below = action->menu();
        QTest::mouseClick(open, Qt::LeftButton, {}, open->actionGeometry(action).center());
        if (below && !QTest::qWaitFor([below] { return below->isVisible(); }))
            return Fail(action->text() + u" does not open"_s, where);
        open = below;
    }
}

QString TextOf(QWidget &window, const QString &name, Where where)
{
    QWidget *widget = Find(window, name, where);
    const QVariant text
        = widget->property("plainText").isValid() ? widget->property("plainText") : widget->property("text");
    return text.toString();
}

QString NamedPatient(QWidget &window)
{
    const auto *strip = window.findChild<PatientStrip *>(QString(), Qt::FindDirectChildrenOnly);
    if (!strip || !strip->isVisibleTo(&window))
        return {};
    const QString facts = QTextDocumentFragment::fromHtml(TextOf(window, u"lblStripFacts"_s)).toPlainText();
    return (TextOf(window, u"lblStripName"_s) + u' ' + facts).simplified();
}

QString Titles(const ListGrid &list)
{
    QStringList titles;
    for (int column = 0; column < list.model()->columnCount(); ++column) {
        if (!list.isColumnHidden(column))
            titles.append(list.model()->headerData(column, Qt::Horizontal).toString());
    }
    return titles.join(u'|');
}

void ExpectMessage(const QString &text, Answer answer, Where where)
{
    TheWatcher().messages.append({text, answer, where});
}

void UseRealMessages()
{
    TheWatcher();
    AnswerMessages({});
}

void TakeTimeToRead()
{
    if (QWidget *message = QApplication::activeModalWidget())
        (void)QTest::qWaitForWindowActive(message);    // on a busy machine it gets the keys late
    QTest::qWait(600);
}

void WhenAsked(const char *className, std::function<void(QWidget &)> action, Where where)
{
    TheWatcher().windows.append({className, std::move(action), where});
}

std::function<void(QWidget &)> LogInAs(const QString &user, const QString &reason, Where where)
{
    return [user, reason, where](QWidget &dialog) {
        Type(dialog, u"txtUserID"_s, user, where);
        Type(dialog, u"txtAccessCode"_s, u"trial"_s, where);
        if (!reason.isEmpty())
            Type(dialog, u"txtReason"_s, reason, where);
        Click(dialog, u"cmdOK"_s, where);
        if (dialog.isVisible())
            static_cast<QDialog &>(dialog).reject();    // refused
    };
}

void CheckExpectations()
{
    Watcher &watcher = TheWatcher();
    QTest::qWait(1);    // what a closed window set off comes to its end
    for (const ExpectedMessage &message : std::exchange(watcher.messages, {}))
        Fail(u"This message never came: "_s + message.text, message.where);
    for (const ExpectedWindow &window : std::exchange(watcher.windows, {}))
        Fail(u"This window never opened: "_s + QString::fromLatin1(window.className), window.where);
    watcher.told.clear();
}

namespace {

bool IsInDoubt(const QList<Posting *> &postings)
{
    return std::any_of(postings.begin(), postings.end(), [](Posting *posting) { return posting->IsInDoubt(); });
}

void ProveLostCommits(Hospital &hospital, QWidget &window, const std::function<void()> &action, Where where)
{
    const struct {
        QString lostAt;
        bool staysLost;
        QString when;
    } rounds[] = {
        {u"COMMIT"_s, false, u" when the commit is lost"_s},
        {u"COMMIT"_s, true, u" when the commit is lost and the server stays away"_s},
        {u"COMMITTED"_s, true, u" when the answer to the commit is lost"_s},
    };
    Watcher &watcher = TheWatcher();
    Database &database = hospital.Station().database;
    const QList<Posting *> postings = window.findChildren<Posting *>();
    const QByteArray before = hospital.Fingerprint();
    const QStringList typed = Entries(window);

    for (const auto &round : rounds) {
        bool isLost = false;
        database.watch = [&](const QString &statement) {
            if ((isLost && round.staysLost) || (statement == round.lostAt && IsInDoubt(postings))) {
                isLost = true;
                throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
            }
        };
        watcher.isProving = true;
        watcher.told.clear();
        action();
        database.watch = nullptr;
        if (round.staysLost)
            Click(window, u"cmdCheckAgain"_s, where);
        QTest::qWait(1);
        watcher.isProving = false;

        const QString told = watcher.told.join(u'\n');
        if (IsInDoubt(postings))
            return Fail(u"The receipt does not find the posting"_s + round.when, where);
        if (round.lostAt == u"COMMITTED") {
            if (hospital.Fingerprint() == before || told.contains(u"Please notify your IT department."))
                Fail(u"The save does not end as a success"_s + round.when + u": "_s + told, where);
            return;
        }
        watcher.messages.clear();
        watcher.windows.clear();
        if (hospital.Fingerprint() != before)
            return Fail(u"Something was stored"_s + round.when, where);
        if (!told.contains(u"Nothing was saved"))
            return Fail(u"The nurse was not told"_s + round.when, where);
        if (Entries(window) != typed)
            return Fail(u"The window lost what was typed"_s + round.when, where);
    }
}

}

void LockWatch::See(const QString &statement)
{
    const bool isLock = statement.contains(u"Quorvin_LockAdmission") || statement.contains(u"Quorvin_LockNumber");
    m_hasLocked |= isLock;
    if (std::exchange(m_hasBegun, statement == u"BEGIN TRANSACTION") && !isLock)
        Fail(u"The save begins with "_s + statement.left(60), m_where);
}

void ProveSave(Hospital &hospital, QWidget &window, const std::function<void()> &action, Where where)
{
    Watcher &watcher = TheWatcher();
    Show(window);
    Database &database = hospital.Station().database;
    const QByteArray before = hospital.Fingerprint();
    const QString failure = u"The cable was pulled."_s;
    const QList<Posting *> postings = window.findChildren<Posting *>();

    for (int failing = 1; failing < 500; ++failing) {
        int sent = 0;
        bool isCommitted = false;
        bool hasFailed = false;
        bool isPostingsCommit = false;
        QString failed;
        LockWatch locks(where);
        database.watch = [&](const QString &statement) {
            if (++sent == failing && !isCommitted) {
                hasFailed = true;
                isPostingsCommit = IsInDoubt(postings);
                failed = statement.left(60);
                throw DatabaseError(DatabaseError::Statement, failure);
            }
            if (!hasFailed)
                locks.See(statement);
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
                Fail(u"The save stored nothing."_s, where);
            if (!locks.HasLocked())
                Fail(u"The save takes no lock."_s, where);
            return;
        }
        watcher.messages.clear();
        watcher.windows.clear();
        const QString when = u" when statement %1 fails: %2"_s.arg(failing).arg(failed);
        if (hospital.Fingerprint() != before)
            return Fail(u"Something was stored"_s + when, where);
        if (!watcher.told.join(u'\n').contains(failure))
            return Fail(u"The nurse was not told"_s + when, where);
        if (Entries(window) != typed)
            return Fail(u"The window lost what was typed"_s + when, where);
        if (isPostingsCommit)
            return ProveLostCommits(hospital, window, action, where);
    }
    Fail(u"The save never ended."_s, where);
}
