/*
 * Routes calls made by button id to the button registered under that id. Buttons enter the shared
 * map through SetDelegate, and the calls by id look them up again through GetDelegate each time,
 * so a caller need not hold a button or know whether there is one. Commands go through Tell, which
 * does nothing without a button; questions go through Ask, which then gives the fallback.
 */
#include "game/app/home_buttons/delegate_button_manager.h"

namespace {

// Asks the button of that id; `otherwise` when there is none.
template <class R, class F>
R Ask(const std::string& id, R otherwise, F question) {
  const Ref<CoreLogic::IButton> button = DelegateButtonManager::GetDelegate(id);
  // R comes from the type of `otherwise` alone, and the button's answer is converted to it.
  return button ? R(question(*button)) : otherwise;
}
template <class F>
void Tell(const std::string& id, F what) {
  if (const Ref<CoreLogic::IButton> button = DelegateButtonManager::GetDelegate(id)) what(*button);
}

}   // namespace

using CoreLogic::IButton;

void DelegateButtonManager::SetDelegate(const std::string& id, Ref<IButton> button) {
  // A new id gets an empty entry here, and an entry whose button is gone counts as empty too: the
  // newcomer takes either. While the first button lives, a second one is dropped silently.
  Ref<IButton>& place = I()->delegates[id];
  if (!place) place = std::move(button);
}
Ref<IButton> DelegateButtonManager::GetDelegate(const std::string& id) {
  const auto& all = I()->delegates;
  // Unlike operator[], find adds no entry for an unknown id.
  const auto found = all.find(id);
  return found != all.end() && found->second ? found->second : Ref<IButton>();
}
std::vector<std::string> DelegateButtonManager::AllIds() {
  std::vector<std::string> ids;
  for (const auto& [id, button] : I()->delegates)
    if (button) ids.push_back(id);
  return ids;
}

void DelegateButtonManager::UpdateUI(const std::string& id) {
  Tell(id, [](IButton& button) { button.UpdateUI(); });
}
void DelegateButtonManager::CheckAvailable(const std::string& id) {
  Tell(id, [](IButton& button) { button.CheckAvailable(); });
}
bool DelegateButtonManager::CheckAutoShow(const std::string& id, bool hasAnim) {
  return Ask(id, false, [=](IButton& button) { return button.CheckAutoShow(hasAnim); });
}
bool DelegateButtonManager::IsButtonActive(const std::string& id) {
  return Ask(id, false, [](IButton& button) { return button.IsButtonActive(); });
}
std::optional<std::string> DelegateButtonManager::GetText(const std::string& id) {
  // The optional as fallback keeps two cases apart: a button with the text "" gives an optional
  // that holds "", no button gives an empty one.
  return Ask(id, std::optional<std::string>(), [](IButton& button) { return button.GetText(); });
}
void DelegateButtonManager::OnPurchased(const std::string& id) {
  Tell(id, [](IButton& button) { button.OnPurchased(); });
}
void DelegateButtonManager::OnOpenDeepLink(const std::string& id) {
  Tell(id, [](IButton& button) { button.OnOpenDeepLink(); });
}
void DelegateButtonManager::PlayItemAnimation(const std::string& id) {
  Tell(id, [](IButton& button) { button.PlayItemAnimation(); });
}
void DelegateButtonManager::SetValue(const std::string& id, int value) {
  Tell(id, [=](IButton& button) { button.SetValue(value); });
}
void DelegateButtonManager::IncreaseValue(const std::string& id, int value) {
  Tell(id, [=](IButton& button) { button.IncreaseValue(value); });
}
void DelegateButtonManager::ResetValue(const std::string& id) {
  Tell(id, [](IButton& button) { button.ResetValue(); });
}
int DelegateButtonManager::GetValue(const std::string& id) {
  return Ask(id, 0, [](IButton& button) { return button.GetValue(); });
}
int DelegateButtonManager::GetLevelRequired(const std::string& id) {
  return Ask(id, -1, [](IButton& button) { return button.GetLevelRequired(); });
}
Ref<Node> DelegateButtonManager::GetButtonTransform(const std::string& id) {
  return Ask(id, Ref<Node>(), [](IButton& button) { return button.GetTransform(); });
}
