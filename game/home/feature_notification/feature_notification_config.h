#pragma once

#include "engine/base/base.h"

// What the popup "FeatureNotification" says about one feature.
struct FeatureNotificationConfig {
  std::string FeatureNotificationName;          // its title
  std::string FeatureNotificationDescription;   // may have a {0} for what the content knows
  Colour ColorPopupFrame;
  std::string TemplateContent;   // path of a template with a FeatureNotificationContent; empty: none
  RECORD(FeatureNotificationConfig)
};
