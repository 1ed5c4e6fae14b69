/*
 * Fits an opened mail's window to its gifts. On creation it subscribes to the event that the
 * reader raises after filling in its own texts. Each raise sets the panel's height, the buttons
 * and the claim label by whether the mail has gifts, then draws the icons at a scale and spacing
 * worked out from their count. Closing is handed back to the reader.
 */
#include "game/social/mail/mailbox/social_mail_reward_display.h"

#include "engine/ui/graphics/text.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/mailbox/social_popup_mail_content.h"

DESCRIBE(SocialMailRewardDisplay,
         FIELDS(socialPopupMailContent, transformParent, horizontalLayoutGroup, templateRewardItem, itemsToHide, panelMailContent, heightWithGifts,
                heightWithout, buttonClose, buttonDeleteMail, buttonCloseMail, titleParent, claimText) OPERATIONS(OnCloseClicked))

namespace {

// The more gifts, the smaller and the closer together.
struct Look {
  float scale, spacing;
};
// Counts 1 to 6 keep the full size. Counts 7 to 10 index the table, so 8 reads entry 1: scale
// 0.75, spacing -25. Anything else, such as 11, gets 0.52 and -45.
Look LookOf(int rewardCount) {
  static constexpr std::array kLooks = {Look{0.9f, -15}, Look{0.75f, -25}, Look{0.65f, -30}, Look{0.6f, -40}};   // of 7 to 10
  if (rewardCount >= 1 && rewardCount <= 6) return {1, 1};
  return rewardCount >= 7 && rewardCount <= 10 ? kLooks[static_cast<size_t>(rewardCount - 7)] : Look{0.52f, -45};
}

}   // namespace

float SocialMailRewardDisplay::GetRewardScale(int rewardCount) { return LookOf(rewardCount).scale; }
float SocialMailRewardDisplay::GetLayoutSpacing(int rewardCount) { return LookOf(rewardCount).spacing; }

void SocialMailRewardDisplay::OnCreate() {
  SocialAdvanceListener::Mail::OnOpenMailPopUp->Add(this, &SocialMailRewardDisplay::OnUpdateRewardUI);
  if (buttonCloseMail) buttonCloseMail->Get<Button>()->onClick.Add(Action<>([this] { OnCloseClicked(); }).With(this));
}
void SocialMailRewardDisplay::OnCloseClicked() {
  if (socialPopupMailContent) socialPopupMailContent->OnClickClose();
}

void SocialMailRewardDisplay::OnUpdateRewardUI(Shared<SocialPopupMailContentData> data) {
  if (!data) return;
  for (const auto& item : itemsToHide) item->SetActive(false);
  const auto& gifts = data->MailMessage->GiftMails;
  const bool hasGifts = data->MailMessage->HasGifts();
  // The width stays as laid out; the height alone depends on the gifts.
  panelMailContent->SetSize({panelMailContent->Size().x, hasGifts ? heightWithGifts : heightWithout});
  buttonDeleteMail->SetActive(!hasGifts);
  buttonCloseMail->SetActive(!hasGifts);
  buttonClose->SetActive(hasGifts);
  if (hasGifts) claimText->SetText(ItemMailDonateExtensions::IsRestore(gifts) ? "Restore" : "Claim");
  // By now the reader has put in the new title, so the layout is rebuilt for this mail's text.
  if (titleParent) RebuildLayout(titleParent);
  // Done for mails without gifts too, or the icons of the mail opened before would stay.
  rewardItems.Hide();
  if (hasGifts) Guard(this, "the rewards of a mail", [&] { ShowRewards(gifts); });
}

void SocialMailRewardDisplay::ShowRewards(const List<SSGiftInfo>& gifts) {
  // Spacing and scale come from the same count and must stay in step: 9 gifts give -30 here and
  // 0.65 below.
  horizontalLayoutGroup->spacing = GetLayoutSpacing(gifts.Count());
  rewardItems.Show(gifts, GetRewardScale(gifts.Count()), [this] { return rewardItems.Next(templateRewardItem, transformParent); });
}
