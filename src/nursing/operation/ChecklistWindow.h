#pragma once

#include "Checklist.h"
#include "nursing/record/RecordForm.h"

#include <QDeadlineTimer>

class QAbstractButton;
class QButtonGroup;
class QGridLayout;
class QLabel;
namespace Ui {
class ChecklistWindow;
}

// Lays a checklist out, and keeps the admission's one record of it. Y or N alone answers an item, other words are its
// remark, and Enter or Tab goes to the next item, after a Yes by way of the boxes that belong to it.
class ChecklistWindow : public RecordForm
{
    Q_OBJECT

public:
    ~ChecklistWindow() override;

protected:
    ChecklistWindow(Station &station, const Checklist &form, const Patient &patient, QWidget *parent);

    void keyPressEvent(QKeyEvent *event) override;
    QWidget *FindBoxFor(QChar sign) override;
    bool focusNextPrevChild(bool next) override;
    bool eventFilter(QObject *control, QEvent *event) override;
    bool HasEntries() const override { return m_boxes.HasUnsaved(); }    // also an answer by its letter

private:
    struct Item {
        QButtonGroup *answers;
        QLineEdit *remark;
    };
    // An answer by its letter, until it proves to be the first of a word
    struct LetterAnswer {
        QLineEdit *remark = nullptr;
        QString letter = {};
        QAbstractButton *former = nullptr;
        QDeadlineTimer pause = {};
    };

    void LayOutHead();
    void LayOutItems(QGridLayout &grid, const QList<ChecklistItem> &items);
    void LayOutMedicines();
    void LayOutSignatures();
    QLayout *NewQuestion(const ChecklistItem &item);
    void AddAnswers(QGridLayout &grid, int row, const ChecklistItem &item);
    QLineEdit *NewRemark(const ChecklistItem &item);
    QLayout *NewDoctorBox(const ChecklistField &field);
    QLineEdit *NewBox(const ChecklistField &field);
    QLabel *NewHeading(const QString &text);

    bool FindTypedDoctor(QLineEdit &box) override;
    bool GoOn();
    bool GoBack();
    void GoToAnswer(QButtonGroup &answers);
    QList<Item>::const_iterator CurrentItem() const;
    void PassAnswerOn();
    void TakeBackLetter(const Item &item);
    static void TakeBackAnswer(QButtonGroup &answers, QAbstractButton *former);

    RecordEdit<FormRecord> Edit() const;
    void Store(const std::function<void(const FormRecord &stored)> &then);
    void Save();
    void Print();

    const std::unique_ptr<Ui::ChecklistWindow> m_ui;
    const Checklist &m_form;
    QList<Item> m_items;                       // with an answer
    QWidgetList m_unasked;                     // the remarks of other rows, which Enter passes
    QHash<QWidget *, qsizetype> m_nextItem;    // behind a box under a label, or a remark to which Tab led from a click
    QString m_formerText;                      // of the last such box that she came to; an answer leaves it
    QList<QLineEdit *> m_doctors;
    LetterAnswer m_typed;
    QSet<const QButtonGroup *> m_clicked;    // no letter changes their answer, and Tab leads from it to its remark
};

class frmNursePreopChecklist : public ChecklistWindow
{
    Q_OBJECT

public:
    frmNursePreopChecklist(Station &station, const Patient &patient, QWidget *parent)
        : ChecklistWindow(station, PreOperativeChecklist(), patient, parent)
    {
    }
};

class frmPreAnesthetic : public ChecklistWindow
{
    Q_OBJECT

public:
    frmPreAnesthetic(Station &station, const Patient &patient, QWidget *parent)
        : ChecklistWindow(station, PreAnestheticEvaluation(), patient, parent)
    {
    }
};
