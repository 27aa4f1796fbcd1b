#pragma once

#include "RequestWindow.h"

// Asks the pharmacy for medicines
class frmPHEntry : public RequestWindow
{
    Q_OBJECT

public:
    frmPHEntry(Station &station, const Patient &patient, const std::optional<Approval> &approval, QWidget *parent);

private:
    std::optional<SaveTests::Test> TestCover(const QList<RequestLine> &lines) override;
    bool ValidateLicense(const QList<RequestLine> &lines, const Doctor &doctor) override;
    void FollowUp(const RequestLine &line, const QString &request, const ActingUser &user) override;
    void OfferZPackage();
};
