#pragma once

#include "Operations.h"
#include "dialogs/ChartPage.h"
#include "window/Posting.h"

class DoctorEdit;

// The page of the operating rooms' schedule, beside the request for the patient's operation.
class OperationSchedulePage : public ChartPage
{
    Q_OBJECT

public:
    OperationSchedulePage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~OperationSchedulePage() override;

    void Load() override;
    bool HasUnsavedText() const override;

private:
    void SetUpEntry();
    QList<DoctorEdit *> DoctorBoxes() const;

    void ChooseDay(const QDate &day);
    void ProposeDay(const QDate &today);
    void ProposeStart(const QDate &today);
    void ClearCalendar();
    void LoadCalendar();
    void ShowDetails(const Booking &booking);
    void ResetORScheduleEntry();
    void PickProcedure();

    std::optional<OperationRequest> TakeRequest();
    bool ReadStart();
    void FollowDay();
    bool TakeStart(OperationRequest &request);
    bool TakeOptionalDoctors(OperationRequest &request);
    void Save();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    std::optional<OperatingDay> m_rooms;
    QDate m_shownDay;       // in the calendar
    QDate m_proposedDay;    // for the request; invalid once the nurse has entered a day herself
    QTime m_shownStart;     // the last time that the box has shown; it may hold a special start, such as "Emergency"
    bool m_isStartProposed = true;
    bool m_lacksHalf = false;     // the start was typed without AM or PM
    QString m_pickedProcedure;    // the text that the procedure's code stands for
    Clearances m_clearances;
    Posting m_posting{m_station, this};
};
