#pragma once

#include "dialogs/ChartPage.h"
#include "platform/database/Result.h"

namespace Ui {
class RequestStatusPage;
}

// What became of the patient's requests to the other departments. A pending one can still be cancelled.
class RequestStatusPage : public ChartPage
{
    Q_OBJECT

public:
    RequestStatusPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~RequestStatusPage() override;

    void Load() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void SetUpLists();
    void ReadLists();
    void ShowAlone(QWidget *panel);    // shows all of them again when one is alone already
    void PrintPending(const QString &stationId, const QString &caption);
    void Cancel(const Row &request);

    const std::unique_ptr<Ui::RequestStatusPage> m_ui;
    QWidget *m_shownAlone = nullptr;
};
