/*
 * Shows on the mail button how much is unread, and hands out gifts that came by mail. OnEnable
 * follows the two mail events. OnReceiveDonate turns gifts into _listRandomReward, and that member
 * feeds either Grant, which plays the increase, or Restore, which sets values behind a panel.
 */
#include "game/social/mail/mail_button_click.h"

#include "engine/device/store.h"
#include "engine/scene/follow.h"
#include "engine/time/animator.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/mailbox/social_mail_layer.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(MailButtonClick, FIELDS(Notify, countText) OPERATIONS(OnClickMail))

using VormelLibs::RestorePanel;

void MailButtonClick::OnEnable() {
  Follow(SocialAdvanceListener::Mail::OnReceiveMail, this, &MailButtonClick::OnReceiveDonate);
  Follow(SocialAdvanceListener::Mail::OnGetMailCount, this, &MailButtonClick::OnMailChange);
  if (const auto mails = *SocialMailManager::Instance; mails && mails->Layer())
    OnMailChange(mails->Layer()->UnreadCount());   // mail comes during levels, too
}

void MailButtonClick::OnMailChange(int count) {
  Notify->SetActive(count > 0);
  countText->SetText(count);
  // The animator is optional, and runs only while something is unread.
  if (const auto ringing = TryGet<Animator>()) ringing->SetEnabled(count > 0);
}

void MailButtonClick::OnClickMail() {
  HomeVisit::ShouldCheckAutoShow = false;   // nothing opens by itself on the way back
  SocialMailManager::Instance->Get()->ShowMail();
}

// ---------------------------------------------------------------- gifts

void MailButtonClick::OnReceiveDonate(List<SSGiftInfo> giftInfos) {
  if (!giftInfos || giftInfos.Empty()) return;
  // Starts from an empty list, or the gifts of the last mail would be handed out a second time.
  _listRandomReward = {};
  for (const SSGiftInfo& gift : giftInfos) {
    const std::string code = ItemMailDonateExtensions::ConvertStringReward(gift.nameGift);
    auto type = DailyReward::RewardTypeManager::OfGame()->GetRewardType(code);
    if (!type) {
      // Reached when the game has no reward type for the code. "double_collect" becomes "OTime",
      // whose makeshift type is named after the challenge's object if that has an icon, and after
      // the code otherwise.
      const auto challenge = Contains(code, "OTime") ? WeeklyChallengeManager::I() : nullptr;   // it doubles what the challenge collects
      const Shared<Sprite> object = challenge ? challenge->GetGameplayObjectIcon() : nullptr;
      type = New<DailyReward::RewardType>(object ? object->Name() : code, code);
    }
    _listRandomReward.Add({type, gift.countGift});
  }
  // One "level" or "daily_reward" sends the whole list to Restore: coins that come along are set
  // there, too, not added. The flag is true only when "daily_reward" is the single gift.
  ItemMailDonateExtensions::IsRestore(giftInfos) ? Restore(ItemMailDonateExtensions::OnlyDailyReward(giftInfos)) : Grant();
}

void MailButtonClick::Grant() {
  TrackResourceEarn(_listRandomReward);
  GameData::PlayAnimationIncreaseReward(_listRandomReward, CoinPosition, {}, false, 1, true, true, FloatingRewardLayout::Circle);
  StateShop::OnUpdateCoin->Raise();
}

void MailButtonClick::Restore(bool onlyDailyReward) {
  RestorePanel::Show("RESTORING PROGRESS!");
  Store::Together([this] {
    // Replaces what the player has, unlike Grant.
    for (const auto& reward : _listRandomReward) GameData::SetRewardValue(reward, 1);
  });
  if (onlyDailyReward) SocialAccountData::PushPlayerDataToServer();
  DelegateButtonManager::UpdateUI("level_chest");
  // The delayed call captures nothing, so it doesn't depend on this button still being there when
  // it runs. The panel goes before the message appears.
  tween::Call(1, [] {
    RestorePanel::InstantHide();
    StateManager::I()->LoadPopup(
        "NotifyMessage",
        ValueMap{
            {"title", "Progress Restored!"},
            {"description",
             "Your game progress has been <color=#FFFD36>successfully restored</color>. Continue your journey and conquer the challenges ahead!"}});
  });
}

void MailButtonClick::TrackResourceEarn(const List<DailyReward::RewardData>& rewards) {
  static constexpr struct {
    const char* code;
    BoosterType type;
    bool isTime;
  } kBoosters[] = {{"H", BoosterType::Hint, false},      {"F", BoosterType::Freeze, false},       {"M", BoosterType::Magnet, false},
                   {"E", BoosterType::ExtraTime, false}, {"U", BoosterType::Undo, false},         {"S", BoosterType::Shuffle, false},
                   {"B", BoosterType::ExtraBox, false},  {"ETime", BoosterType::ExtraTime, true}, {"BTime", BoosterType::ExtraBox, true},
                   {"MTime", BoosterType::Magnet, true}};
  // Reports carry the current level plus one, so a stored 11 is sent as 12.
  const int level = GameData::GetCurrentLevel() + 1;
  for (const auto& reward : rewards) {
    const std::string& code = reward.RewardType->AbbreviationName;
    // These two codes aren't in kBoosters, so no reward is reported twice. A code found in neither
    // place, such as "Level", reports nothing.
    if (code == "C" || code == "OTime") GameEventLog::TrackResourceEarn(code == "C" ? "reward" : "booster", "mail", reward.Quantity, code, level, "");
    // "E" and "ETime" are the same booster and differ only in isTime, which tells a count from a
    // duration.
    for (const auto& booster : kBoosters)
      if (code == booster.code) BoosterTypeExtensions::TrackResourcesEarn(booster.type, "booster", "mail", reward.Quantity, booster.isTime);
  }
}
