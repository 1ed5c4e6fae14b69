#pragma once

#include "game/app/game_state.h"
#include "game/home/feature_notification/feature_notification_config.h"

class Button;
class FeatureNotificationContent;
class Graphic;
class Text;

struct FeatureNotificationConstant {
  static constexpr const char* StateName = "FeatureNotification";
};

// Announces a booster that is new, or tells what a locked chest waits for. The opener names the feature: a BoosterType, "level_chest"
// or "star_chest". Each opening makes it anew, so that no feature sees another one's texts.
class StateFeatureNotification : public GameState {
  COMPONENT(StateFeatureNotification, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  Shared<FeatureNotificationConfig> Config();   // none for a feature that nobody knows
  std::string GetFeatureName() const { return Parameter().Text(); }
  static std::string GetFeatureConfigName(const std::string& featureName);   // or ""

 protected:
  void OnDestroy() override;

 private:
  void SpawnContent();
  void SetUpUI();
  void OnButtonClicked();

  Ref<Text> textTitle, textButton;
  Ref<Button> buttonContinue;
  Ref<Node> transformContent;
  Ref<Graphic> frame, frameAdditive, title, titleAdditive;   // those that aren't there aren't coloured
  Shared<FeatureNotificationConfig> config;
  Ref<FeatureNotificationContent> content;
};
