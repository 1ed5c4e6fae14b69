#pragma once

#include "engine/ui/graphics/text.h"

// A text that says something else where there is nothing to say.
class SSText : public Component {
  COMPONENT(SSText, Component)

 public:
  void UpdateValue(const std::string& value);
  const Ref<::Text>& Text();

 private:
  std::string _defaultValue;
  Ref<::Text> _text;   // its own, if none is set
};
