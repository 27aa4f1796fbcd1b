#pragma once

#include "platform/text/Literals.h"

#include <QMap>

#include <optional>

struct Settings;

// How a brand came into its row: by its code or from the list, and whether the hospital goes by generics (Bygeneric)
enum class Route { TypedAmongGenerics, PickedAmongGenerics, Typed, Picked };

// What differs between the four windows that take medicines or supplies
struct EntryProfile {
    struct RouteText {
        QString usual;
        QMap<Route, QString> exceptions = {};

        QString For(Route route) const { return exceptions.value(route, usual); }
    };
    struct Texts {
        QString openingHint = {};    // where the window opens with another hint than codeHint
        QString codeHint;
        QString remarksHint;
        RouteText inactive;
        RouteText duplicate;
        QString invalidStat = {};
        QString nothingEntered;
        QString deleteQuestion;    // may name the item as %1
        QString entryFailed = {};
        QString saveFailed = {};
    };

    QString department;
    QString location;
    bool isForMedicines = true;    // with a frequency, generics, and "00" for no code

    // The columns
    QString dosageTitle = {};
    bool showsAmount = false;
    bool showsStat = false;
    bool locksQuantity = false;    // it follows from the frequency alone
    bool opensRowWithoutItem = false;

    // The code
    bool needsExactNumber = false;              // "0123" and "12A" are no codes, but the beginning of a name
    bool joinsDescription = false;              // to the name of the item
    std::optional<QString> startDosage = {};    // proposed for every item; if unset, a brand among generics gets "PRN"

    // The price
    bool usesRoomClassRate = false;
    bool usesCompanyPrice = false;
    bool marksUp = false;

    // The checks
    bool checksRepeats = false;
    bool guardsWardMedicines = false;    // tests for unused medicines, the dialysis package and the formulary
    bool warnsOfHighAlert = false;
    bool testsStock = false;
    bool testsStockAtDosage = false;
    bool needsWholeQuantity = false;    // unless the hospital allows decimals
    bool removesAtOnce = false;         // F3 removes a row without a question

    Texts texts;
};

EntryProfile PharmacyProfile(const Settings &settings);
EntryProfile SupplyProfile(const Settings &settings);
EntryProfile TranscriptionProfile();
EntryProfile HomeMedsProfile(const Settings &settings);
