#pragma once

#include "CodingGrid.h"

class ListGrid;
namespace Ui {
class CodingFrame;
}

// The coding under its heading, with the legend of its tags and what the insurer pays for them
class CodingFrame : public QWidget
{
    Q_OBJECT

public:
    CodingFrame(Station &station, const Patient &patient, CodingUse use, QWidget *parent);
    ~CodingFrame() override;

    CodingGrid &Grid() const { return *m_grid; }

private:
    void ShowTotals();

    const std::unique_ptr<Ui::CodingFrame> m_ui;
    CodingGrid *const m_grid;
};

// Fills a list with what the operating room has posted, and returns that for ReadCoding
Result ShowPostedProcedures(Station &station, const QString &admission, ListGrid &list);
