/*
 * Displays the objects found in a level and warns of what a restart would lose. The counter is
 * driven by direct calls and needs InitUI before UpdateUI, while the warning listens to two events
 * that the manager raises.
 */
#include "game/meta/weekly_challenge/weekly_collect_ui.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/tweens.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(WeeklyCollectUI, FIELDS(background, objIcon, objCollectedCount, canvasGroup))
DESCRIBE(WillLoseObjectWarning, FIELDS(amount, icon, layoutElement))
DESCRIBE(WeeklyObject, FIELDS(matchEffect))

void WeeklyCollectUI::InitUI(const Shared<Sprite>& gameObjectIcon) {
  objIcon->SetSprite(gameObjectIcon);
  // A null icon marks the counter as unusable, and UpdateUI then hides it whatever the count.
  _isInitialized = static_cast<bool>(gameObjectIcon);
}

void WeeklyCollectUI::UpdateUI() {
  if (!_isInitialized) return Hide();
  objCollectedCount->SetText(_collected);
  if (_collected < 1) return Hide();
  // Shown only when hidden, so the fade doesn't start over with every object found.
  if (!background->IsEnabled()) Show();
  // A punch still running is stopped and the scale reset; otherwise quick finds would start from a
  // swollen icon.
  tween::Of(objIcon->GetNode()).Kill();
  objIcon->GetNode()->SetLocalScale({1, 1, 1});
  tween::PunchScale(objIcon, Vec3::All(0.25f), 0.4f);
}

void WeeklyCollectUI::Show() {
  background->SetEnabled(true);
  objIcon->SetEnabled(true);
  objCollectedCount->SetActive(true);
  tween::Fade(canvasGroup, 1, 0.7f);
}
void WeeklyCollectUI::Hide() {
  background->SetEnabled(false);
  objIcon->SetEnabled(false);
  objCollectedCount->SetActive(false);
}

// ---------------------------------------------------------------- what would be lost

void WillLoseObjectWarning::OnCreate() {
  WeeklyChallengeActionImplement::SetWillLoseObjectIcon->Add(this, &WillLoseObjectWarning::SetIcon);
  WeeklyChallengeActionImplement::NotifyWillLoseObject->Add(this, &WillLoseObjectWarning::SetWillLoseAmount);
}

void WillLoseObjectWarning::SetIcon(Shared<Sprite> sprite) { icon->SetSprite(std::move(sprite)); }   // an icon keeps the size of its place
void WillLoseObjectWarning::SetWillLoseAmount(int count) {
  const auto challenge = WeeklyChallengeManager::I();
  const bool isShown = count != 0 && challenge && challenge->IsInWeeklyChallenge();
  icon->SetEnabled(isShown);
  amount->SetActive(isShown);
  if (isShown) amount->SetText(count);
  // While hidden it also gives up its place in the row.
  layoutElement->ignoreLayout = !isShown;
}
