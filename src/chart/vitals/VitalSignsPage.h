#pragma once

#include "dialogs/ChartPage.h"
#include "nursing/VitalSigns.h"
#include "window/Posting.h"

class MomentBoxes;
class NumberEdit;

// The patient's readings, and the entry of a new one. While one is corrected, the entry holds that one.
class VitalSignsPage : public ChartPage
{
    Q_OBJECT

public:
    VitalSignsPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~VitalSignsPage() override;

    void Load() override;
    bool HasUnsavedText() const override;
    bool KeepsTypedText() const override { return true; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Get_VitalSigns();    // shows the readings, and empties the boxes for a new one
    void ShowReadings();
    void SelectReading(const VitalSigns &reading);
    void StartNewReading(const QDateTime &now);
    void ShowMode();

    void Save();
    void Edit();
    void CancelEdit();
    void Delete();
    void Print();

    QList<NumberEdit *> Boxes() const;
    VitalSigns EnteredSigns() const;
    bool ConfirmDropEntry();

    struct Limits;
    QList<Limits> AllLimits() const;
    Limits LimitsOf(const NumberEdit *box) const;
    void RequireComplete() const;
    void RequirePossible() const;
    bool ConfirmRespiratoryRate();
    bool TellIfUnusual(NumberEdit *box);
    bool TellIfPressureUnusual(NumberEdit *box);

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    std::optional<Row> m_edited;    // the listed reading that is being corrected
    VitalSigns m_untouched;         // what the entry held before the nurse typed
    MomentBoxes *m_taken;
    Posting m_posting{m_station, this};
};
