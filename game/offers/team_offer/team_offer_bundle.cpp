/*
 * Draws one bundle of the team offer and keeps its price, stock and countdown current. UpdateUI
 * stores the offer, and the stock display and the gift tooltip read that stored offer, so it has
 * to run before them. Stock and season are asked from TeamOfferManager each time, and nothing is
 * counted here. Buying goes through the IAP button, which UpdateUI points at the product that
 * bears the offer's name.
 */
#include "game/offers/team_offer/team_offer_bundle.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/events/game_event_extensions.h"
#include "game/offers/team_offer/team_offer_state.h"
#include "game/offers/team_offer/team_offer_utilities.h"
#include "game/store/iap_button.h"
#include "game/store/iap_price_text.h"

DESCRIBE(TeamOfferRewardItem, FIELDS(imageIcon, textQuantity, loopIcon))
DESCRIBE(TeamOfferBundle, FIELDS(Panel, Label, RewardFrames, rewardItems, giftTexts, iapButton, iapPriceText, timerText, textAvailable, panelSoldOut,
                                 panelAvailable, imageButton, imageButtonGrayScale, buttonInfo))

static std::string AmountOf(const TeamOfferReward& reward) {
  if (reward.IsTime) return "+" + TeamOfferUtilities::GetFormatTime(reward.RewardQuantity);
  // A quantity of 500 reads "500" when the reward's name has a "C" in it, else "x500". The letter
  // counts anywhere in the name, so a new reward code with a C in it also loses its x.
  return (Contains(reward.RewardName, "C") ? "" : "x") + ToText(reward.RewardQuantity);
}

void TeamOfferRewardItem::InitUI(const TeamOfferReward& reward) {
  // A reward without a sprite leaves the icon that the item already shows.
  if (const auto icon = KVTGameEvent::DynamicReward::GameEventRewardTypeList::OfGame()->GetSpriteByName(reward.RewardName); icon && imageIcon)
    imageIcon->SetSprite(icon);
  textQuantity->SetText(AmountOf(reward));
  if (loopIcon) loopIcon->SetActive(reward.IsTime);
}

void TeamOfferBundle::UpdateUI(const Shared<TeamOfferUIData>& look, const Shared<TeamOfferData>& offer) {
  if (!look || !offer) return;
  teamOfferData = offer;
  if (Panel && look->PanelBundle) Panel->SetSprite(look->PanelBundle);
  if (Label && look->Label) Label->SetSprite(look->Label);
  for (const Ref<Image>& frame : RewardFrames)
    if (look->RewardFrame) frame->SetSprite(look->RewardFrame);
  // UpdateUI runs again on each refresh, so without the clearing one tap would open the tooltip
  // several times.
  buttonInfo->onClick.Clear();
  buttonInfo->onClick.Add(this, &TeamOfferBundle::OnInfoClicked);

  const auto& choices = iapButton->GetChoices();
  const auto choice = std::find(choices.begin(), choices.end(), offer->OfferName);
  if (!offer->DefaultPrice.empty() && choice != choices.end()) {
    // The index is found in the button's list and given to the price text too, so both have to
    // list the products in the same order.
    iapButton->choiceIndex = iapPriceText->choiceIndex = static_cast<int>(choice - choices.begin());
    iapButton->Id = iapPriceText->Id = *choice;
    iapPriceText->FindText();
    iapPriceText->DefaultPrice = offer->DefaultPrice;
    if (iapPriceText->TextPrice) iapPriceText->TextPrice->SetText(offer->DefaultPrice);
    UpdateAvailability();
  }
  // Slots and rewards are paired by position up to the shorter list, so surplus slots keep their
  // content.
  for (size_t i = 0; i < rewardItems.size() && i < offer->Benefits.All().size(); i++) rewardItems[i]->InitUI(offer->Benefits.All()[i]);
  for (size_t i = 0; i < giftTexts.size() && i < offer->TeammateGift.All().size(); i++) giftTexts[i]->SetText(AmountOf(offer->TeammateGift.All()[i]));
}

void TeamOfferBundle::UpdateAvailability() {
  const auto manager = TeamOfferManager::I();
  // With a limit of 3 and 1 bought, 2 are left and the text reads "2/3 Available". A count beyond
  // the limit makes this negative, which the text shows as 0.
  const int left = manager->GetLimitBuyCount() - manager->GetBundleBuyCount(teamOfferData->OfferName);
  // The panels follow the stock alone; the end of the season only disables the button.
  const bool isForSale = left > 0 && manager->IsAvailable();
  textAvailable->SetText(Format("{0}/{1} Available", std::max(left, 0), manager->GetLimitBuyCount()));
  iapButton->Button()->SetInteractable(isForSale);
  imageButton->SetActive(left > 0);
  if (imageButtonGrayScale) imageButtonGrayScale->SetActive(left <= 0);
  panelSoldOut->SetActive(left <= 0);
  panelAvailable->SetActive(left > 0);
}

void TeamOfferBundle::OnUpdate_() {
  const TimeSpan left = TeamOfferManager::I()->GetTimeLeft();
  timerText->SetText(TeamOfferUtilities::FormatTime(left));
  // The tick can only switch the button off. Switching it on again is left to UpdateAvailability.
  if (left <= TimeSpan()) iapButton->Button()->SetInteractable(false);
}
bool TeamOfferBundle::IsSoldOut() const { return teamOfferData && TeamOfferManager::I()->IsBundleSoldOut(teamOfferData->OfferName); }

void TeamOfferBundle::OnInfoClicked() {
  if (const auto carousel = GetNode()->TryGetAbove<TeamOfferScrollSnapManager>()) carousel->LetRead();
  KVTGameEvent::GameEventExtensions::ShowToolTip(nullptr, KVTGameEvent::GameEventToolTipPosition::None_, buttonInfo->GetNode()->Position(),
                                                 TeamOfferUtilities::ConvertToGesRewardDatas(teamOfferData->TeammateGift), 1, false);
}
