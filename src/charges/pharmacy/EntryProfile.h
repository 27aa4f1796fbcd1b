#pragma once

#include "platform/text/Literals.h"

#include <QMap>

#include <optional>

struct Settings;

// How a brand came into its row: by its code or from the list, and whether the hospital goes by generics (Bygeneric)
enum class Route { TypedAmongGenerics, PickedAmongGenerics, Typed, Picked };

// In what the four windows that take medicines or supplies differ
struct EntryProfile {
    struct RouteText {
        QString usual;
        QMap<Route, QString> exceptions = {};

        QString For(Route route) const { return exceptions.value(route, usual); }
    };
    struct Texts {
        QString openingHint = {};    // where it is not the same as the next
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
    bool locksQuantity = false;
    bool opensRowWithoutItem = false;

    // The code
    bool needsExactNumber = false;    // or else "0123" and "12A" are codes too, and not the first letters of a name
    bool joinsDescription = false;
    std::optional<QString> startDosage = {};    // of every item; without it only a brand among generics has one

    // The price
    bool usesRoomClassRate = false;
    bool usesCompanyPrice = false;
    bool marksUp = false;

    // The checks
    bool checksRepeats = false;
    bool guardsWardMedicines = false;    // what is not given yet, the dialysis package, the formulary
    bool warnsOfHighAlert = false;
    bool testsStock = false;
    bool testsStockAtDosage = false;
    bool needsWholeQuantity = false;    // unless the hospital allows decimals
    bool removesAtOnce = false;         // with F3

    Texts texts;
};

EntryProfile PharmacyProfile(const Settings &settings);
EntryProfile SupplyProfile(const Settings &settings);
EntryProfile TranscriptionProfile();
EntryProfile HomeMedsProfile(const Settings &settings);
