#pragma once

#include "ResultViewing.h"

// The prints of the pulmonary laboratory and of neurology. Each is false when its form could not be shown. A result
// without a key or without a form shows nothing, which is no failure.

bool ViewBloodGas(const ResultViewing &viewing, const QString &request, const QString &formType);
bool ViewPulmonaryWithNormalValues(const ResultViewing &viewing, const QString &request);

bool ViewNeurologyResult(const ResultViewing &viewing, const QString &fileNumber, const QString &section);
