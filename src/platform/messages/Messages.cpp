#include "Messages.h"

#include "OpenMessages.h"
#include "platform/database/Database.h"
#include "platform/keys/TypedOn.h"
#include "ui_LongMessage.h"

#include <QApplication>
#include <QMessageBox>
#include <QPushButton>

namespace {

constexpr auto onlyTells = "onlyTells";

std::function<bool(const Message &)> &Answerer()
{
    static std::function<bool(const Message &)> answerer;
    return answerer;
}

QMessageBox::Icon BoxIcon(Icon icon)
{
    switch (icon) {
    case Icon::Information:
        return QMessageBox::Information;
    case Icon::Question:
        return QMessageBox::Question;
    case Icon::Warning:
        return QMessageBox::Warning;
    case Icon::Critical:
        return QMessageBox::Critical;
    }
    return QMessageBox::NoIcon;
}

// Which keys may answer at once, and not only after a pause: the message may open while the nurse types. Questions that
// preset Yes are the everyday ones, and she answers them as fast as she can.
AtOnce AnswersAtOnce(const Message &message)
{
    if (message.preset == Answer::Yes)
        return AtOnce::FirstKey;
    const bool isWarning = message.icon == Icon::Warning || message.icon == Icon::Critical;
    return isWarning || message.isRefusal || message.preset == Answer::Neither ? AtOnce::Nothing : AtOnce::FirstEnter;
}

// Enter then does nothing
void PresetNoButton(QMessageBox &box)
{
    for (QPushButton *button : box.findChildren<QPushButton *>())
        button->setAutoDefault(false);
    box.setFocusPolicy(Qt::StrongFocus);
    box.setFocus();
}

// A box that grew over the screen would hide its own button
void ShowLong(QWidget *parent, const Message &message)
{
    QDialog box(parent);
    box.setProperty(onlyTells, true);
    Ui::LongMessage ui;
    ui.setupUi(&box);
    box.setWindowTitle(message.title);
    ui.txtMessage->setPlainText(message.text);
    QObject::connect(ui.cmdOK, &QPushButton::clicked, &box, &QDialog::accept);
    IgnoreTypedOn(box, AnswersAtOnce(message));
    ui.cmdOK->setFocus();
    box.exec();
}

bool Show(QWidget *parent, const Message &message)
{
    if (Transaction::IsOpen())
        throw std::logic_error("A message was about to open inside a transaction: " + message.text.toStdString());
    if (Answerer())
        return Answerer()(message);
    // A message raises its parent too: with a lower window as parent, the ward's list would come up above the lock
    if (QWidget *front = QApplication::activeModalWidget())
        parent = front;
    if (message.text.size() > 800 && !message.preset) {
        ShowLong(parent, message);
        return false;
    }

    const auto button = message.isUnasked ? QMessageBox::Close : QMessageBox::Ok;    // Enter always presses an OK
    QMessageBox box(BoxIcon(message.icon), message.title, message.text,
                    message.preset ? QMessageBox::Yes | QMessageBox::No : button, parent);
    box.setTextFormat(Qt::PlainText);
    box.setProperty(onlyTells, !message.preset);
    if (message.preset)
        box.setEscapeButton(QMessageBox::No);
    if (message.preset == Answer::Neither || message.isUnasked)
        PresetNoButton(box);
    else if (message.preset)
        box.setDefaultButton(message.preset == Answer::Yes ? QMessageBox::Yes : QMessageBox::No);
    IgnoreTypedOn(box, AnswersAtOnce(message));
    return box.exec() == QMessageBox::Yes;
}

}

void Tell(QWidget *parent, const QString &text, Icon icon, const QString &title)
{
    Show(parent, {.text = text, .title = title, .icon = icon});
}

void TellRefusal(QWidget *parent, const QString &text, Icon icon, const QString &title)
{
    Show(parent, {.text = text, .title = title, .icon = icon, .isRefusal = true});
}

void TellUnasked(QWidget *parent, const QString &text)
{
    Show(parent, {.text = text, .title = u"Notification"_s, .icon = Icon::Warning, .isUnasked = true});
}

bool Ask(QWidget *parent, const QString &text, Icon icon, const QString &title, Answer preset)
{
    return Show(parent, {.text = text, .title = title, .icon = icon, .preset = preset});
}

bool Ask(QWidget *parent, const QString &text, Answer preset)
{
    return Ask(parent, text, Icon::Question, u"Confirmation"_s, preset);
}

bool OnlyTells(const QWidget &window)
{
    return window.property(onlyTells).toBool();
}

QWidget *WindowBehindMessages()
{
    QWidget *front = QApplication::activeModalWidget();
    while (front && OnlyTells(*front))
        front = front->parentWidget() ? front->parentWidget()->window() : nullptr;
    return front && front->isModal() ? front : nullptr;
}

void CloseMessages()
{
    for (QWidget *window : QApplication::topLevelWidgets()) {
        if (OnlyTells(*window))
            window->close();
    }
}

void AnswerMessages(std::function<bool(const Message &)> answer)
{
    Answerer() = std::move(answer);
}
