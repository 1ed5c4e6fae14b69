#pragma once

#include "game/app/home_buttons/i_button.h"
#include "game/core/singletons.h"

// The feature buttons of the home screen by their ids: "daily_offer", "level_chest" ... Nothing is an error for an id that nobody
// registered: the feature simply doesn't answer.
class DelegateButtonManager : public Singleton<DelegateButtonManager> {
 public:
  static void SetDelegate(const std::string& id, Ref<CoreLogic::IButton> button);   // the first one of an id stays, as long as it lives
  static Ref<CoreLogic::IButton> GetDelegate(const std::string& id);
  static std::vector<std::string> AllIds();   // of all that live
  static bool HasButton(const std::string& id) { return static_cast<bool>(GetDelegate(id)); }

  template <std::convertible_to<std::string>... Ids>
  static void SetActiveButton(bool isActive, const Ids&... ids) {
    for (const std::string& id : std::initializer_list<std::string>{ids...})
      if (const auto button = GetDelegate(id)) button->SetActiveButton(isActive);
  }
  static void UpdateUI(const std::string& id);
  static void CheckAvailable(const std::string& id);
  static bool CheckAutoShow(const std::string& id, bool hasAnim);
  static bool IsButtonActive(const std::string& id);
  static std::optional<std::string> GetText(const std::string& id);   // none without a button
  static void OnPurchased(const std::string& id);
  static void OnOpenDeepLink(const std::string& id);
  static void PlayItemAnimation(const std::string& id);
  static void SetValue(const std::string& id, int value);
  static void IncreaseValue(const std::string& id, int value);
  static void ResetValue(const std::string& id);
  static int GetValue(const std::string& id);
  static int GetLevelRequired(const std::string& id);   // -1 without a button
  static Ref<Node> GetButtonTransform(const std::string& id);

 private:
  std::map<std::string, Ref<CoreLogic::IButton>> delegates;
};
