#pragma once

#include "TypedRequestWindow.h"
#include "components/LogBook.h"
#include "window/Posting.h"

// Requests to the ear care and the eye care center. They go out with this window's Save, not through the order list.
class frmEyeCare : public TypedRequestWindow
{
    Q_OBJECT

public:
    enum Column { Number, Department, Code, Description, Quantity, Remarks };

    frmEyeCare(Station &station, const Patient &patient, QWidget *parent);

protected:
    bool eventFilter(QObject *watched, QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    struct Line {
        QString department;
        QString code, description;
        QString knownProcessing;       // see RepeatCheck
        std::optional<Money> price;    // of one
        double quantity = 0;
        QString remarks;

        bool IsComplete() const { return !code.isEmpty(); }
        bool HasEntries() const { return !department.isEmpty(); }
        void ForgetItem();
        LogBookLine ToLogBook() const;
    };

    QList<EntryColumn<Line>> Columns();
    static EntryResult EnterDepartment(Line &line, const QString &typed);
    EntryResult EnterCode(Line &line, const QString &typed);
    EntryResult PickItem(Line &line, const QString &typed);

    void Finish() override;
    bool ConfirmIncompleteRows();
    void Save();

    EntryLines<Line> m_lines{m_station};
    Posting m_posting{m_station, this};
};
