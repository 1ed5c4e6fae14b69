/*
 * Translates gift names between mails and the game through one table, and answers questions about
 * lists of gifts and mailbox rows. Both directions search the same pairs, so a new gift needs a
 * single line in kNames.
 */
#include "game/social/mail/item_mail_donate_extensions.h"

#include "game/social/mail/mailbox/item_mail_donate.h"

namespace {
constexpr struct {
  // The first match wins in both directions, so a name may stand only once in its column: "hint"
  // gives "H", and "H" gives "hint" again.
  const char *gift, *reward;
} kNames[] = {
    {"coin", "C"},
    {"hint", "H"},
    {"freeze", "F"},
    {"magnet", "M"},
    {"extra_time", "E"},
    {"undo", "U"},
    {"shuffle", "S"},
    {"extra_box", "B"},
    {"extra_time_unlimited", "ETime"},
    {"extra_box_unlimited", "BTime"},
    {"magnet_time", "MTime"},
    {"double_collect", "OTime"},
    {"level", "Level"},
    {"daily_reward", "DailyReward"},
};
}   // namespace

std::string ItemMailDonateExtensions::ConvertStringReward(const std::string& giftName) {
  for (const auto& name : kNames)
    if (giftName == name.gift) return name.reward;
  return "";
}

std::string ItemMailDonateExtensions::ConvertToSocialServiceGiftName(const std::string& rewardString) {
  for (const auto& name : kNames)
    if (rewardString == name.reward) return name.gift;
  return "";
}

bool ItemMailDonateExtensions::Has(const List<SSGiftInfo>& gifts, const char* name) {
  // A null list simply has no gift.
  return gifts && gifts.FindIndex([&](const SSGiftInfo& gift) { return gift.nameGift == name; }) >= 0;
}

bool ItemMailDonateExtensions::HasAnyReward(const Ref<ItemMailDonate>& row) { return row && row->Mail() && row->Mail()->HasGifts(); }
bool ItemMailDonateExtensions::IsRestoreProgressMail(const Ref<ItemMailDonate>& row) {
  // HasAnyReward has to come first: it makes sure of the row and its mail before the gifts are
  // read.
  return HasAnyReward(row) && IsRestore(row->Mail()->GiftMails);
}

void ItemMailDonateExtensions::HideUI(const Ref<ItemMailDonate>& row) {
  for (const auto& text : {row->txtReward, row->txtSubReward})
    if (text) text->SetActive(false);
}
void ItemMailDonateExtensions::SetTextTitleAnchoredPosition(const Ref<ItemMailDonate>& row, float x, float y) {
  row->title->GetNode()->SetAnchoredPosition({x, y});
}
void ItemMailDonateExtensions::SetTextShortDetailAnchoredPosition(const Ref<ItemMailDonate>& row, float x, float y) {
  row->shortDetail->GetNode()->SetAnchoredPosition({x, y});
}
