#include "SpellCheckedEdit.h"

#include "platform/keys/Keys.h"
#include "platform/look/Theme.h"
#include "platform/text/Literals.h"

#include <QContextMenuEvent>
#include <QMenu>
#include <QRegularExpression>
#include <QStandardPaths>

#include <hunspell/hunspell.hxx>

#include <memory>

namespace {

QByteArray DictionaryFile(const QString &name)
{
    return QStandardPaths::locate(QStandardPaths::GenericDataLocation, u"hunspell/"_s + name).toLocal8Bit();
}

std::unique_ptr<Hunspell> ReadDictionaries()
{
    const QByteArray rules = DictionaryFile(u"en_US.aff"_s);
    const QByteArray words = DictionaryFile(u"en_US.dic"_s);
    if (rules.isEmpty() || words.isEmpty())
        return nullptr;
    auto dictionaries = std::make_unique<Hunspell>(rules.constData(), words.constData());
    if (const QByteArray medical = DictionaryFile(u"en_med_glut.dic"_s); !medical.isEmpty())
        dictionaries->add_dic(medical.constData());
    return dictionaries;
}

Hunspell *Dictionaries()
{
    static const std::unique_ptr<Hunspell> dictionaries = ReadDictionaries();
    return dictionaries.get();
}

// "500mg" and "q8h" are no spelling mistakes
bool IsUnknown(const QString &word)
{
    return std::none_of(word.begin(), word.end(), [](QChar letter) { return letter.isDigit(); })
        && !Dictionaries()->spell(word.toStdString());
}

}

void SpellCheckedEdit::MarkUnknownWords()
{
    if (m_checking == Checking::Off || !Dictionaries())
        return;
    QTextCharFormat mark;
    mark.setUnderlineStyle(QTextCharFormat::WaveUnderline);
    mark.setUnderlineColor(Color::Danger);

    static const QRegularExpression words(uR"([\p{L}\p{N}]+('\p{L}+)?)"_s);
    QList<QTextEdit::ExtraSelection> marks;
    for (const QRegularExpressionMatch &word : words.globalMatch(toPlainText())) {
        if (!IsUnknown(word.captured()))
            continue;
        QTextCursor place(document());
        place.setPosition(int(word.capturedStart()));
        place.setPosition(int(word.capturedEnd()), QTextCursor::KeepAnchor);
        place.setKeepPositionOnInsert(true);    // what is typed after it is not marked
        marks.append({place, mark});
    }
    setExtraSelections(marks);
}

void SpellCheckedEdit::keyPressEvent(QKeyEvent *event)
{
    LimitedTextEdit::keyPressEvent(event);
    if (event->key() == Qt::Key_Space || IsEnter(event->key()))
        MarkUnknownWords();
}

void SpellCheckedEdit::mouseReleaseEvent(QMouseEvent *event)
{
    LimitedTextEdit::mouseReleaseEvent(event);
    MarkUnknownWords();
}

void SpellCheckedEdit::contextMenuEvent(QContextMenuEvent *event)
{
    if (m_checking != Checking::MarksAndSuggests || !Dictionaries())
        return LimitedTextEdit::contextMenuEvent(event);
    QTextCursor word = event->reason() == QContextMenuEvent::Mouse ? cursorForPosition(event->pos()) : textCursor();
    word.select(QTextCursor::WordUnderCursor);

    const std::unique_ptr<QMenu> menu(createStandardContextMenu());
    if (word.hasSelection() && IsUnknown(word.selectedText())) {
        QAction *separator = menu->insertSeparator(menu->actions().value(0));
        for (const std::string &suggestion : Dictionaries()->suggest(word.selectedText().toStdString())) {
            const QString text = QString::fromStdString(suggestion);
            auto *action = new QAction(text, menu.get());
            menu->insertAction(separator, action);
            connect(action, &QAction::triggered, this, [this, word, text] {
                setTextCursor(word);
                QInputMethodEvent typing;    // as if typed, so that the box's limit holds
                typing.setCommitString(text);
                inputMethodEvent(&typing);
                MarkUnknownWords();
            });
        }
    }
    menu->exec(event->globalPos());
}
