#include "DecimalKeys.h"

#include "Literals.h"

#include <QLineEdit>
#include <QRegularExpressionValidator>

void FilterDecimalKey(QLineEdit &box)
{
    box.setValidator(new QRegularExpressionValidator(QRegularExpression(u"[0-9./]*"_s), &box));
}
