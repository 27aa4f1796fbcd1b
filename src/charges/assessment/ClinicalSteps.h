#pragma once

#include "charges/sheet/SheetSteps.h"

// The steps that only the clinical assessment has. An item without a rate keeps an empty price.
namespace Step {

// For a pharmacy or central supply that has no location of its own
SheetStep FindCatalogueDrug(const QString &notFound);
Outcome PriceCatalogueDrug(CellEntry &entry);

Outcome PriceClinicalItem(CellEntry &entry);
Outcome PriceClinicalExam(CellEntry &entry);
Outcome AskPortableMachine(CellEntry &entry);
Outcome LeaveFeeOpen(CellEntry &entry);
Outcome AskRemarksAndSpecimen(CellEntry &entry);

Outcome LimitLabQuantity(CellEntry &entry);

}
