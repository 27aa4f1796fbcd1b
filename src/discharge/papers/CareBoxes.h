#pragma once

#include "HomeCarePlan.h"
#include "platform/boxes/Edits.h"

#include <algorithm>
#include <array>

// The boxes of the five texts, in a plan or in a template
struct CareBoxes {
    QPlainTextEdit *activityLevel, *dietInstruction, *treatment, *whatToObserve, *consideration;

    void Show(const CareTexts &texts) const
    {
        activityLevel->setPlainText(texts.activityLevel);
        dietInstruction->setPlainText(texts.dietInstruction);
        treatment->setPlainText(texts.treatment);
        whatToObserve->setPlainText(texts.whatToObserve);
        consideration->setPlainText(texts.consideration);
    }

    CareTexts Entered() const
    {
        return {.activityLevel = activityLevel->toPlainText(),
                .dietInstruction = dietInstruction->toPlainText(),
                .treatment = treatment->toPlainText(),
                .whatToObserve = whatToObserve->toPlainText(),
                .consideration = consideration->toPlainText()};
    }

    std::array<QPlainTextEdit *, 5> All() const
    {
        return {activityLevel, dietInstruction, treatment, whatToObserve, consideration};
    }

    bool HasTyped() const
    {
        return std::ranges::any_of(All(), [](const QPlainTextEdit *box) { return box->document()->isModified(); });
    }

    void SetEnabled(bool on) const
    {
        for (QPlainTextEdit *box : All())
            box->setEnabled(on);
    }
};
