#pragma once

#include "platform/text/Literals.h"

#include <QVariantHash>

// Fills a page's template: HTML with Mustache fields. A "{{>Name}}" takes in another file of the folder. A field
// that got no value is an error, since a form with a blank in the wrong place is worse than none.
QString FillTemplate(const QString &folder, const QString &name, const QVariantHash &values);
