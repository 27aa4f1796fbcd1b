#pragma once

#include "Departments.h"
#include "dialogs/ChartPage.h"
#include "window/Posting.h"

class ExamList;
namespace Ui {
class OrderEntryPage;
}

// The page where the nurse orders examinations: the lists of laboratory, x-ray and ultrasound, the way to the other
// departments, and the list of what will be sent.
class OrderEntryPage : public ChartPage
{
    Q_OBJECT

public:
    OrderEntryPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~OrderEntryPage() override;

    void Load() override;
    bool HasUnsentOrders() const override { return !m_orders.IsEmpty(); }
    bool SendOrders() override;
    void SetPatient(const Patient &patient) override;
    void FollowMove(const QString &room) override;

    // Opens the request window of laboratory, x-ray or ultrasound. True when the nurse has accepted it.
    bool SearchExams(const Department &department);

private:
    void Connect(ExamList *list, const QString &title, const Department &department);
    void Fill(ExamList *list, const Department &department);
    void FillDepartments();
    void EnableCoveredLists();
    void TryToRead(const QString &source, const std::function<void()> &read);

    void Order(const Department &department, const CatalogueExam &exam);
    void OpenDepartment(const Department &department);
    void Remove(int row);
    void ShowOrders();

    const std::unique_ptr<Ui::OrderEntryPage> m_ui;
    QString m_room;    // in which the chart was opened, or to which its nurse has moved the patient
    bool m_areListsRead = false;
    OrderList m_orders;
    Posting m_posting{m_station, this};
};
