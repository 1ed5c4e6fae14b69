#pragma once

#include "engine/scene/component.h"
#include "game/home/feature_notification/feature_notification_config.h"
#include "game/player/booster_type.h"

class Slider;
class Text;

// What stands in the popup "FeatureNotification", and what its button does once the popup closes.
class FeatureNotificationContent : public Component {
  COMPONENT(FeatureNotificationContent, Component)

 public:
  virtual void UpdateUI(const ValueMap& /*data*/) {}   // "config": Shared<FeatureNotificationConfig>
  virtual void OnClick() {}

 protected:
  static Shared<FeatureNotificationConfig> ConfigIn(const ValueMap& data);
  Ref<Text> description;
};

// Shows how many there are at the start as if they were a reward. The player owns them already.
class BoosterContent : public FeatureNotificationContent {
  COMPONENT(BoosterContent, FeatureNotificationContent)

 public:
  void UpdateUI(const ValueMap& data) override;
  void OnClick() override;

 private:
  Ref<Text> textQuantity, boosterName;
  BoosterType boosterType = BoosterType::Freeze;
};

class LevelChestContent : public FeatureNotificationContent {
  COMPONENT(LevelChestContent, FeatureNotificationContent)

 public:
  void UpdateUI(const ValueMap& data) override;
};

class StarChestContent : public FeatureNotificationContent {
  COMPONENT(StarChestContent, FeatureNotificationContent)

 public:
  void UpdateUI(const ValueMap& data) override;

 private:
  Ref<Node> progressBar;   // a part "progress"
};
