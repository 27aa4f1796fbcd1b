#pragma once

#include "Checklist.h"
#include "nursing/record/RecordForm.h"

class QGridLayout;
class QLabel;
namespace Ui {
class ChecklistWindow;
}

// Lays a checklist out, and keeps the admission's one record of it. The keys Y and N answer an item.
class ChecklistWindow : public RecordForm
{
    Q_OBJECT

public:
    ~ChecklistWindow() override;

protected:
    ChecklistWindow(Station &station, const Checklist &form, const Patient &patient, QWidget *parent);

    void keyPressEvent(QKeyEvent *event) override;

private:
    void LayOutHead();
    void LayOutItems(QGridLayout &grid, const QList<ChecklistItem> &items);
    void LayOutMedicines();
    void LayOutSignatures();
    QLayout *NewQuestion(const ChecklistItem &item);
    void AddAnswers(QGridLayout &grid, int row, const ChecklistItem &item);
    QLayout *NewDoctorBox(const ChecklistField &field);
    QLineEdit *NewBox(const ChecklistField &field);
    QLabel *NewHeading(const QString &text);

    RecordEdit<FormRecord> Edit() const;
    void Store(const std::function<void(const FormRecord &stored)> &then);
    void Save();
    void Print();

    const std::unique_ptr<Ui::ChecklistWindow> m_ui;
    const Checklist &m_form;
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
