/*
 * Decides what the tray's extra box shows and what a press on it costs. UpdateUI picks a state
 * from the level, the stored free use, the videos left and whether one is ready, and Show stores
 * that state along with its panel. OnClicked acts on the state last shown and doesn't choose
 * again. Each way of paying ends in OnUnlock, which hides the box and tells the host through
 * OnUnlockBox. The bubble, the shop and the videos are reached through static hooks.
 */
#include "game/board/extra_box/extra_box.h"

#include "engine/render/particles.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/board/dragable_object.h"
#include "game/board/extra_box/extra_box_config.h"
#include "game/board/extra_box/extra_box_message.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

DESCRIBE(ExtraBox, FIELDS(_panelLockPart, _panelFreeUsePart, _panelWatchAdsToUsePart, _panelCoin, _panelQuanity, _textQuantity, _textCoin,
                          _particleSystem) OPERATIONS(OnClicked))

using enum ExtraBoxState;

namespace {

// The stored level is one below the shown one: a stored 2 counts as level 3, where UnlockLevel
// opens the box.
int ShownLevel() { return GameData::GetCurrentLevel() + 1; }
// An unset hook counts as no message here, and as no video in HasVideo.
bool IsMessageShown() { return *ExtraBox::IsShowingMessage && (*ExtraBox::IsShowingMessage)(); }
bool HasVideo() { return *ExtraBox::HasRewardedVideo && (*ExtraBox::HasRewardedVideo)(); }

template <class Hook, class... Args>
void CallHook(Hook& hook, Args&&... args) {
  if (*hook) (*hook)(std::forward<Args>(args)...);
}

}   // namespace

// Hidden nodes are searched too, since the box hides itself. Null if the scene has none.
Ref<ExtraBox> ExtraBox::I() {
  const auto found = Scene::FindAll<ExtraBox>(Node::Hidden::Included);
  if (!found.empty()) return found[0];
  ExtraBoxUtilities::DebugLogError("not found");
  return nullptr;
}

// The order matters: the refill checks IsActive and stores ActivePerDay, and both come from the
// new text.
void ExtraBox::UpdateParameters(const std::string& config) {
  ExtraBoxConfig::UpdateParameters(config);
  ExtraBoxConfig::UpdateRemainingFreeActiveExtraBox();
}

void ExtraBox::OnCreate() {
  // A ratio of 0.8 gives a scale of 0.992 by 0.928; above 1 the box follows the scale of the
  // objects in the tray.
  const float ratio = Constant::RatioScale(), scale = ratio <= 1 ? ratio : DragableObject::GetScale();
  GetNode()->SetLocalScale({originScale.x * scale, originScale.y * scale, 1});
  Show(Lock, _panelLockPart);
  SetActive(false);
}

// ---------------------------------------------------------------- what it shows

void ExtraBox::OnRestartGame() { OnRestoreGame(false); }

void ExtraBox::OnRestoreGame(bool isUnlocked) {
  _isUnlocked = isUnlocked;
  UpdateUI();
}

// With a null part no panel matches, so all five go dark.
void ExtraBox::Show(ExtraBoxState state, const Ref<Node>& part) {
  _extraBoxState = state;
  for (const auto& panel : {_panelLockPart, _panelFreeUsePart, _panelWatchAdsToUsePart, _panelCoin, _panelQuanity}) panel->SetActive(panel == part);
}

// The free use gives way on the levels that teach Hint and Freeze; there UpdateUI goes on to
// videos or coins.
bool ExtraBox::CanShowTutorial() {
  const int level = ShownLevel();
  return level >= ExtraBoxConfig::UnlockLevel && !ExtraBoxUtilities::DidUseFree() && level != TutorialData::GetLevelToShow(TutorialItem::Hint) &&
         level != TutorialData::GetLevelToShow(TutorialItem::Freeze);
}

// Without a valid condition nothing changes, so the box stays hidden as OnCreate left it. After
// that the first test that fits wins. With "3|50", level 5 and the free use spent, 2 videos left
// and one ready give WatchVideo; none left or none ready gives UseCoin at 50.
void ExtraBox::UpdateUI(bool) {
  if (!ExtraBoxConfig::IsActive()) return;
  ExtraBoxUtilities::DebugLog("UpdateUI");
  SetActive(true);
  if (ShownLevel() < ExtraBoxConfig::UnlockLevel) return Show(Lock, _panelLockPart);
  if (_isUnlocked) {
    Show(Unlocked, nullptr);
    return SetActive(false);
  }
  if (CanShowTutorial()) return Show(FreeUse, _panelFreeUsePart);

  const int uses = ExtraBoxUtilities::GetRemainingFreeActiveExtraBox();
  ExtraBoxUtilities::DebugLog("ExtraBoxUtilities.GetRemainingFreeActiveExtraBox(): " + ToText(uses));
  if (HasVideo() && uses > 0) return Show(WatchVideo, _panelWatchAdsToUsePart);
  Show(UseCoin, _panelCoin);
  _textCoin->SetText(ExtraBoxConfig::CoinToUse);
}

void ExtraBox::HideMessage() {
  if (const auto message = ExtraBoxMessage::I()) message->HideMessage();
}

// ---------------------------------------------------------------- a press

void ExtraBox::OnPointerDown(const PointerEvent&) {
  if (_extraBoxState == Lock) AudioSystem::playEffect("ui_decline");
  if (_extraBoxState != Lock && _extraBoxState != Unlocked) AudioSystem::playEffect("Button2", 0.85f);
}

void ExtraBox::OnClicked() {
  // A free use is taken only while the bubble is up; ExtraBoxMessage::OnClick passes such a press
  // on.
  if (GameLogicController::I()->IsSpawning() || _isUnlocked || (_extraBoxState == FreeUse && !IsMessageShown())) return;
  ExtraBoxUtilities::DebugLog("clicked");
  switch (_extraBoxState) {
    case Lock: {
      if (IsMessageShown()) return HideMessage();
      const std::string text = "Unlock at level " + ToText(ExtraBoxConfig::UnlockLevel);
      ExtraBoxUtilities::DebugLog(text);
      return CallHook(OnShowMessage, text, false);
    }
    case FreeUse:
      // OnUnlockBox is called in here, before the free use is stored.
      OnUnlock(FreeUse);
      ExtraBoxUtilities::SetDidUseFree();
      if (IsMessageShown()) HideMessage();
      PanelTutorial::IsRunningTutorial = false;
      return;
    case UseCoin: return PayWithCoins();
    case WatchVideo: return PayWithVideo();
    case Quantity: OnUnlock(Quantity); return ExtraBoxUtilities::AddExtraBoxQuantity(-1);
    default: return;
  }
}

void ExtraBox::PayWithCoins() {
  const int price = ExtraBoxConfig::CoinToUse;
  // With a price of 50, 49 coins open the shop and cost nothing, while exactly 50 are enough.
  if (GameData::GetCoin() < price) return CallHook(OnOpenShop);
  GameData::IncreaseCoin(-price, "ExtraBox");
  GameEventLog::TrackResourceSpend("spend_coin", "extra_box", price, "C", ShownLevel(), "");
  OnUnlock(UseCoin);
}

void ExtraBox::PayWithVideo() {
  if (!HasVideo()) return CallHook(ShowNoInternet);
  CallHook(OnShowRewardVideo, Action<bool>([self = Ref<ExtraBox>(this)](bool success) {
             if (!success) return;
             // The video is counted only after a success and together with the unlock; the box may
             // be gone after the wait, hence the test.
             tween::Call(0.2f, [self] {
               if (!self) return;
               self->OnUnlock(WatchVideo);
               ExtraBoxUtilities::AddTimeFreeActiveExtraBox(-1);
             });
           }),
           "ExtraBox");
}

void ExtraBox::OnUnlock(ExtraBoxState state) {
  // Must be set before UpdateUI, which hides the box by this flag and would otherwise offer it
  // again.
  _isUnlocked = true;
  UpdateUI();
  _particleSystem->Play();
  AudioSystem::playEffect("Small Success");
  CallHook(OnUnlockBox, state);
}
