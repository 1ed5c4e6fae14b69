/*
 * Restyles one team offer row in the chat, depending on whether its gift can be claimed.
 * UpdateUITeamOffer is the way in: it passes over rows other than its target, hides the row's own
 * texts and then calls the text and layout methods for the state that IsActiveBtnClaim gives.
 * These and the builders of the sentences are virtual, so a feature can replace one part and keep
 * the rest.
 */
#include "game/social/chat/base_guild_message.h"

#include "engine/ui/controls/button.h"
#include "game/core/helpers/extension_methods.h"
#include "game/events/game_event_extensions.h"

DESCRIBE(BaseGuildMessage, FIELDS(targetItemTeamOffer, textUserMessage, textDescription, infoButton, offerName))

void ItemTeamOfferExtensions::HideUI(const Ref<ItemTeamOffer>& itemTeamOffer) {
  if (!itemTeamOffer) return;
  // Hidden but not emptied: GetSenderName still reads the name from this text afterwards.
  itemTeamOffer->txt_Content->SetActive(false);
  itemTeamOffer->txt_SenderName->SetActive(false);
}
std::string ItemTeamOfferExtensions::GetSenderName(const Ref<ItemTeamOffer>& itemTeamOffer) {
  const std::string name = itemTeamOffer ? itemTeamOffer->txt_SenderName->GetText() : "";
  // Keeps the sentence whole when there is no row or its name is empty.
  return name.empty() ? "Your teammate" : name;
}

// Names are written by players and stand among tags here.
static std::string Plain(const std::string& name) { return ReplaceAll(name, "<", "‹"); }

void BaseGuildMessage::OnCreate() {
  // The info button is optional; a message without one just has no tooltip.
  if (infoButton) infoButton->Get<Button>()->onClick.Add(Action<>([this] { OnInfoClicked(); }).With(this));
}

void BaseGuildMessage::UpdateUITeamOffer(Ref<ItemTeamOffer> itemTeamOffer) {
  if (itemTeamOffer != targetItemTeamOffer) return;
  ItemTeamOfferExtensions::HideUI(itemTeamOffer);
  if (itemTeamOffer->IsActiveBtnClaim) {
    UpdateLayoutWhenButtonClaimActive();
    UpdateTextWhenButtonClaimActive(itemTeamOffer);
  } else {
    UpdateTextWhenButtonClaimDeActive(itemTeamOffer);
    UpdateLayoutWhenButtonClaimDeActive();
  }
}

void BaseGuildMessage::UpdateTextWhenButtonClaimDeActive(Ref<ItemTeamOffer> itemTeamOffer) {
  // The buyer is congratulated and a teammate reads who bought it. Only this state asks
  // IsYourMessage; the claimable one names the sender in each case.
  textUserMessage->SetText(itemTeamOffer->IsYourMessage
                               ? GetTextMessagePurchaserSendToGuild(GetOfferName())
                               : GetTextMessageTeammateGotAfterClaimReward(ItemTeamOfferExtensions::GetSenderName(itemTeamOffer), GetOfferName()));
}
void BaseGuildMessage::UpdateTextWhenButtonClaimActive(Ref<ItemTeamOffer> itemTeamOffer) {
  textUserMessage->SetText(GetTextMessageTeammateGotBeforeClaimReward(ItemTeamOfferExtensions::GetSenderName(itemTeamOffer), GetOfferName()));
  // Set only here, since the other state hides the description.
  textDescription->SetText(GetTextDescriptionMessageTeammateGotBeforeClaimReward());
}

std::string BaseGuildMessage::GetTextMessagePurchaserSendToGuild(const std::string& offerNameString) {
  // The percentage applies to the font size of the layout: 80% of the 72 set for this state gives
  // 57.6.
  return "<size=80%>Congratulations!\nYou got a " + offerNameString + "!</size>";
}
std::string BaseGuildMessage::GetTextMessageTeammateGotBeforeClaimReward(const std::string& senderName, const std::string& offerNameString) {
  // Plain keeps a name such as "<b>Al" from opening a tag; it shows as "‹b>Al". The offer name
  // goes in as it is.
  return "<style=TeamOfferNameHighlight>" + Plain(senderName) + "</style>\ngot a " + offerNameString + "!";
}
std::string BaseGuildMessage::GetTextMessageTeammateGotAfterClaimReward(const std::string& senderName, const std::string& offerNameString) {
  return "<size=80%><color=#ffea00>" + Plain(senderName) + "</color>\n got a " + offerNameString + "!</size>";
}

void BaseGuildMessage::UpdateLayoutWhenButtonClaimActive() {
  textDescription->SetActive(true);
  for (const auto& text : {textDescription, textUserMessage}) {
    ExtensionMethods::SetRight(text->GetNode(), 205);
    ExtensionMethods::SetLeft(text->GetNode(), 187);
  }
  textUserMessage->SetMargins({0, 0, 0, 60});
  textDescription->SetFontSize(40.4f);
  textUserMessage->SetFontSize(46.6f);
  // 0.884, so the lines stand closer than at the 1 of the other state.
  textUserMessage->SetLineSpacing(1 - 0.116f);
  textDescription->SetMargins({0, 0, 0, -14});
}
void BaseGuildMessage::UpdateLayoutWhenButtonClaimDeActive() {
  textDescription->SetActive(false);
  // Size, spacing and margins from the claimable state would otherwise stay on the text when the
  // same row changes over.
  textUserMessage->SetFontSize(72);
  textUserMessage->SetLineSpacing(1);
  for (const auto& text : {textDescription, textUserMessage}) ExtensionMethods::SetRight(text->GetNode(), 55);
  textUserMessage->SetMargins({0, 0, 0, 0});
}

void BaseGuildMessage::OnInfoClicked() {
  const List<DynamicReward::RewardData> rewards = GetRewardData();
  // The base GetRewardData returns an empty list, so a feature that doesn't override it opens no
  // tooltip.
  if (rewards.Empty()) return;
  KVTGameEvent::GameEventExtensions::ShowToolTip(nullptr, KVTGameEvent::GameEventToolTipPosition::None_, infoButton->GetNode()->Position(), rewards,
                                                 1, false);
}
