/*
 * Draws one tab of home's bottom bar, chosen or not, and shows or hides the page behind it. The
 * tabs for leaderboards and teams add what choosing them does, which includes taking away their
 * dot.
 */
#include "game/home/home_bottom_button.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/notices/notification_manager.h"
#include "game/home/state_home.h"
#include "game/player/game_data.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(HomeBottomButton, FIELDS(button, layerView, select, nonSelect, icon, rectIcon, txtName) INTERFACE)
DESCRIBE(HomeBottomButtonLB)
DESCRIBE(HomeBottomButtonGuild)

void HomeBottomButton::InitUI() {
  txtName->SetActive(false);
  // The same height as for an unchosen tab in OnDoSelect, so the two numbers must change together.
  rectIcon->SetAnchoredPosition({0, -70});
}

void HomeBottomButton::OnDoSelect(bool IsSelect) {
  // Whoever updates the bar calls this for all tabs, and those that keep their state must not
  // start their tween again.
  if (isSelect == IsSelect) return;
  isSelect = IsSelect;
  icon->SetSprite(IsSelect ? select : nonSelect);
  tween::Of(rectIcon).Kill();
  tween::MoveAnchoredAlong(rectIcon, tween::Axis::Y, IsSelect ? -25 : -70, 0.3f).Ease(Ease::OutBack);
  txtName->SetActive(IsSelect);
}

void HomeBottomButton::SetActiveLayer(bool enable) {
  if (!layerView) return;
  // The page's node stays active and is only transparent, so it must also stop taking touches, or
  // it would catch taps unseen.
  layerView->SetAlpha(enable ? 1.0f : 0.0f);
  layerView->SetInteractable(enable);
  layerView->SetBlocksTouches(enable);
}

static void Unnotify(NotificationType type) {
  if (const auto notices = NotificationManager::I()) notices->SetNotification(type, false);
}

void HomeBottomButtonLB::ActionSelect() {
  if (const auto tabs = TagLBController::I()) tabs->OnSelect();
  // A visit while the feature is locked takes the dot away but isn't remembered as seen.
  if (StateHome::IsUnlockLb()) GameData::SetOffNotifyLb(true);
  Unnotify(NotificationType::LeaderboardNew);
}

void HomeBottomButtonGuild::ActionSelect() {
  SocialGuildManager::ShowGuild();
  if (StateHome::IsUnlockGuild()) GameData::SetOffNotifyGuild(true);
  Unnotify(NotificationType::GuildNew);
}
