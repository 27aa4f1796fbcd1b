#pragma once

#include "Coding.h"
#include "platform/messages/Refusal.h"

struct Settings;

// The three windows that show an admission's coding
enum class CodingUse { CaseRateOrder, PlainOrder, Editor };

// The saved diagnoses with their descriptions and tags, then the procedures: those posted, and those saved
Coding ReadCoding(Station &station, const QString &admission, CodingUse use, const Result &postedProcedures);

// All that is saved and nothing else
Coding ReadSavedCoding(Station &station, const QString &admission);
QString StoredText(const Coding &coding);    // all that is stored of it, to tell whether another station has changed it

// In the caller's transaction
void WriteCoding(Station &station, const QString &admission, const Coding &coding);

// The editor's save: the coding, and the text that is made of it. The fees stay, since billing may have them already.
std::optional<Refusal> CheckCoding(Station &station, const Coding &coding);
void SaveFinalDiagnosis(Station &station, const QString &admission, const Coding &coding);

Refusal FinalDiagnosisMissing();
