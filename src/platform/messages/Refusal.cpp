#include "Refusal.h"

bool TellIfRefused(QWidget *parent, const std::optional<Refusal> &refusal)
{
    if (refusal)
        TellRefusal(parent, refusal->text, refusal->icon, refusal->title);
    return refusal.has_value();
}
