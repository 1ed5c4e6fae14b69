/*
 * Sets a text, or the default for an empty value.
 */
#include "game/social/kit/ss_text.h"

DESCRIBE(SSText, FIELDS(_defaultValue))

void SSText::UpdateValue(const std::string& value) {
  Get<Text>()->SetText(value.empty() ? _defaultValue : value);
}
