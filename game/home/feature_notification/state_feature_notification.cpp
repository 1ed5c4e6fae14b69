/*
 * Shows the popup for the one feature that the opener names. The name leads to a config asset,
 * which gives the title, the colour and, if it has one, a template for the body. OnEnter spawns
 * the body before it sets up the rest, because SetUpUI connects the body's click only if the body
 * exists by then. The button closes the popup, and home is released when the node is destroyed.
 */
#include "game/home/feature_notification/state_feature_notification.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/core/asset_caching.h"
#include "game/home/feature_notification/feature_notification_content.h"
#include "game/home/state_home.h"

DESCRIBE(StateFeatureNotification,
         FIELDS(textTitle, textButton, buttonContinue, transformContent, frame, frameAdditive, title, titleAdditive, config))

static bool IsChest(const std::string& feature) { return feature == "level_chest" || feature == "star_chest"; }

std::string StateFeatureNotification::GetFeatureConfigName(const std::string& featureName) {
  if (featureName == "level_chest") return "FeatureNotificationConfigLevelChest";
  if (featureName == "star_chest") return "FeatureNotificationConfigStarChest";
  // A booster whose text is "Freeze" gives "FeatureNotificationConfigBoosterFreeze", so the
  // asset's name must end in exactly that text.
  for (const BoosterType type : ValuesOf<BoosterType>())
    if (featureName == ToText(type)) return "FeatureNotificationConfigBooster" + featureName;
  return "";
}

Shared<FeatureNotificationConfig> StateFeatureNotification::Config() {
  const std::string name = GetFeatureConfigName(GetFeatureName());
  // Loaded on the first call and kept. SpawnContent and SetUpUI call Config() before they read the
  // field directly, since it is empty until then.
  if (!config && !name.empty())
    config = AssetCaching::Instance().Get<FeatureNotificationConfig>("FeatureNotificationPopup/ScriptableObjects/" + name);
  return config;
}

void StateFeatureNotification::OnEnter(bool isAnim) {
  SpawnContent();
  SetUpUI();
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  GameState::OnEnter(isAnim);
}

void StateFeatureNotification::SpawnContent() {
  if (!Config() || config->TemplateContent.empty()) return;
  const Ref<Node> original = AssetCaching::Instance().Get<Node>(config->TemplateContent);
  // The popup still opens without a body, and its button then only closes it.
  if (!original) return Log::Error("There is no content " + config->TemplateContent);
  content = Clone(original, transformContent)->Get<FeatureNotificationContent>();
  content->UpdateUI({{"config", config}});
}

void StateFeatureNotification::SetUpUI() {
  if (!Config()) return;
  textTitle->SetText(config->FeatureNotificationName);
  for (const auto& graphic : {frame, title})
    if (graphic) graphic->SetColour(config->ColorPopupFrame);
  // The additive layers take the same colour at an alpha of about 0.71.
  for (const auto& graphic : {frameAdditive, titleAdditive})
    if (graphic) graphic->SetColour(config->ColorPopupFrame.WithAlpha(181 / 255.0f));
  buttonContinue->onClick.Add(this, &StateFeatureNotification::OnButtonClicked);
  if (content) buttonContinue->onClick.Add(Action<>(content, &FeatureNotificationContent::OnClick));
  textButton->SetText(IsChest(GetFeatureName()) ? "Continue" : "Collect");
}

void StateFeatureNotification::OnButtonClicked() {
  Close();
  // The popup may still be fading, and another tap must not call Close again.
  buttonContinue->onClick.Remove(this, &StateFeatureNotification::OnButtonClicked);
}

void StateFeatureNotification::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  // This also drops the content's click, which OnButtonClicked leaves in place.
  buttonContinue->onClick.Clear();
}

// It goes when it has faded, however it was closed. Home waits for that.
void StateFeatureNotification::OnDestroy() { StateHome::WaitForFeatureNotification = false; }
