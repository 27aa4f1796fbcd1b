#pragma once

#include "Checklist.h"
#include "nursing/record/RecordForm.h"

class QButtonGroup;
class QGridLayout;
class QLabel;
namespace Ui {
class ChecklistWindow;
}

// Shows a checklist, and keeps the one record that an admission has of it. Where Enter or Tab has led to an item, the
// nurse can answer it by typing only Y or N; anything else that she types is its remark. After a click on an answer,
// and in the remark's own box, a Y or N is a remark too.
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
    bool HasEntries() const override { return m_boxes.HasUnsaved(); }    // also an answer by its letter

private:
    struct Item {
        QButtonGroup *answers;
        QLineEdit *remark;
        QWidgetList boxes = {};    // under its label
    };
    // The item that a typed Y or N answers. Enter or Tab has led to its answers, or to a box under the item before.
    struct Asked {
        const Item *item = nullptr;
        QLineEdit *box = nullptr;    // in which she types, and what stood there
        QString former = {};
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
    const Item *CurrentItem() const;
    void GoToAnswer(const Item &item);
    void AnswerByLetter();

    RecordEdit<FormRecord> Edit() const;
    void Store(const std::function<void(const FormRecord &stored)> &then);
    void Save();
    void Print();

    const std::unique_ptr<Ui::ChecklistWindow> m_ui;
    const Checklist &m_form;
    QList<Item> m_items;    // with an answer
    Asked m_asked;
    QList<QLineEdit *> m_doctors;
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
