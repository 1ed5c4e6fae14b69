/*
 * Hands text to the overlay's label, and drops it when no overlay exists.
 */
#include "game/devtools/log_object_count.h"

#include "engine/ui/graphics/text.h"

DESCRIBE(LogObjectCount, FIELDS(textObjCount))

void LogObjectCount::SetText(const std::string& text) {
  if (const auto overlay = I()) overlay->textObjCount->SetText(text);
}
