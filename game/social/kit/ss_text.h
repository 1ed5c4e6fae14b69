#pragma once

#include "engine/ui/text.h"

// A text with something to show when there is nothing to say.
class SSText : public Component {
  COMPONENT(SSText, Component)

 public:
  void UpdateValue(const std::string& value);

 private:
  std::string _defaultValue;
};
