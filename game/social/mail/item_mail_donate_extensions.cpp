#include "game/social/mail/item_mail_donate_extensions.h"

#include <map>

std::string ItemMailDonateExtensions::ConvertToSocialServiceGiftName(const std::string& rewardString) {
  static const std::map<std::string, std::string> names = {{"C", "coin"},
                                                           {"H", "hint"},
                                                           {"F", "freeze"},
                                                           {"M", "magnet"},
                                                           {"E", "extra_time"},
                                                           {"U", "undo"},
                                                           {"S", "shuffle"},
                                                           {"B", "extra_box"},
                                                           {"ETime", "extra_time_unlimited"},
                                                           {"BTime", "extra_box_unlimited"},
                                                           {"MTime", "magnet_time"},
                                                           {"OTime", "double_collect"},
                                                           {"Level", "level"},
                                                           {"DailyReward", "daily_reward"}};
  const auto found = names.find(rewardString);
  return found == names.end() ? "" : found->second;
}
