#pragma once

#include "PostedCharges.h"
#include "charges/sheet/ChargeSheet.h"
#include "startup/ActingUser.h"
#include "window/Posting.h"

#include <QSet>

// Puts what the ward has used on the patient's bill, and takes it off again
class frmCharge : public ChargeSheet
{
    Q_OBJECT

public:
    frmCharge(Station &station, const Patient &patient, ChargeMode mode, QWidget *parent);

private:
    // Charges that are revoked one after the other, each in a transaction of its own
    struct Revocations {
        QList<PostedCharge> waiting;
        Revoker by;
        QStringList revoked = {};
        QStringList refused = {};

        QString Summary() const;
    };

    void Save() override;
    void ShowPosted(const PostedSlip &posted, const ActingUser &user);
    void ViewPackages();

    void SetUpList();
    void ReadList() override;
    void PickCharge(int row);
    void OpenMenu(const QPoint &position);
    void EditGlucoseResult(const PostedCharge &charge);
    void ToggleChargeCheck(int row);
    void Reprint(int row) override;

    void Revoke(int row) override;
    void RevokeSelectedCharge(const PostedCharge &charge);
    void RevokeCheckedCharges();
    std::optional<Revoker> AskRevoker(bool needsPackageRight);
    void RevokeInTurn(Revocations work);
    void StopRevoking(Revocations work, const std::exception &error);

    bool ShowsTanks() const;
    bool IsTank(const PostedCharge &charge) const;
    void CloseSelectedTank();

    void keyPressEvent(QKeyEvent *event) override;

    const ChargeMode m_mode;
    Posting m_posting{m_station, this};
    QList<PostedCharge> m_charges;    // as listed
    QSet<int> m_checked;
    QPushButton *m_closeTank = nullptr;
};
