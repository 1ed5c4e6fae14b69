#pragma once

#include "engine/base/base.h"
#include "game/player/rewards/ss_gift_info.h"

class ItemMailDonate;

// The names that gifts have in mails and in the game: "coin" is the reward "C". What has no other name gives "".
class ItemMailDonateExtensions {
 public:
  static std::string ConvertStringReward(const std::string& giftName);                  // to a reward code
  static std::string ConvertToSocialServiceGiftName(const std::string& rewardString);   // of a reward code

  // "level" and "daily_reward" bring lost progress back: such a mail sets what the player has.
  static bool HasLevel(const List<SSGiftInfo>& gifts) { return Has(gifts, "level"); }
  static bool HasDailyReward(const List<SSGiftInfo>& gifts) { return Has(gifts, "daily_reward"); }
  static bool OnlyDailyReward(const List<SSGiftInfo>& gifts) { return HasDailyReward(gifts) && gifts.Count() == 1; }
  static bool IsRestore(const List<SSGiftInfo>& gifts) { return HasLevel(gifts) || HasDailyReward(gifts); }

  static bool HasAnyReward(const Ref<ItemMailDonate>& row);
  static bool IsRestoreProgressMail(const Ref<ItemMailDonate>& row);
  static void HideUI(const Ref<ItemMailDonate>& row);   // its line of gifts
  static void SetTextTitleAnchoredPosition(const Ref<ItemMailDonate>& row, float x, float y);
  static void SetTextShortDetailAnchoredPosition(const Ref<ItemMailDonate>& row, float x, float y);

 private:
  static bool Has(const List<SSGiftInfo>& gifts, const char* name);
};
