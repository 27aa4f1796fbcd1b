#pragma once

#include "ResultList.h"

class LabTableView;

// The laboratory's list, which can give way to the table of the same results by day
class LabResultList : public ResultList
{
    Q_OBJECT

public:
    LabResultList(Station &station, const Patient &patient, const ResultDepartment &department, QWidget *parent);

private:
    void ReadMore() override;
    void EnableButtons() override;

    void ShowTable(bool isTable);
    void OfferGraph(int line);
    void PrintTable();

    LabTableView *const m_table;
    QPushButton *const m_switch;
    QPushButton *const m_print;
};
