/*
 * Fills the rows of the chat list from the ItemChatData they are handed. UpdateItemData stores the
 * data and calls the virtual UpdateUI, in which each kind of row runs the base version first, then
 * sets its own texts, faces and buttons, and raises an event with itself as the argument. Taps go
 * back through the ClickAction in the data, so what a tap does is decided by whoever built that
 * data. Only a request for help acts on its own: once it is full it asks the view to remove it.
 */
#include "game/social/chat/chat_items.h"

#include "engine/time/animator.h"
#include "engine/time/time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/online/social_settings.h"
#include "game/social/kit/duration_timer.h"
#include "game/social/kit/lists/infinite_scroll_binder_base.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/avatar_item.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(ItemChatBase, FIELDS(_canvas) OPERATIONS(OnClickHelp, OnClickShowProfile) INTERFACE)
DESCRIBE(ItemTheirChat, FIELDS(_nameUser, _chat, _time, defaultHeight, _avatarItem, _frameItem))
DESCRIBE(ItemMeChat)
DESCRIBE(ItemNotification, FIELDS(text))
DESCRIBE(ItemDonate, FIELDS(_title, _point, _statusBar, _button, _avatarItem))
DESCRIBE(ItemDonateCoin)
DESCRIBE(ItemDonateLive)
DESCRIBE(ItemTeamOffer, FIELDS(txt_SenderName, txt_Content, YourString, TeammateString, btn_Claim))

using Events = SocialAdvanceListener::Guild;

static const std::string kFromLeft = "\u200E";   // begins an English sentence, whose first word may be a Hebrew or Arabic name

namespace {

// A teammate's profile as the team knows it; who has left is shown as his message tells.
ValueMap ProfileOf(const ChatMessageAdvance& message) {
  const auto teams = SocialGuildManager::I();
  const ValueMap profile = teams ? teams->GetMemberMoreInfo(message.sender) : nullptr;
  return profile ? profile : message.moreInfo;
}
void ShowFace(const Ref<AvatarItem>& face, const Ref<FrameItem>& frame, const ChatMessageAdvance& message) {
  // Faces marked IsMine are left alone, since the profile at hand is the sender's.
  if (face && !face->IsMine) face->CheckAndUpdateAvatar(ProfileOf(message));
  if (frame && !frame->IsMine) frame->CheckAndUpdateFrame(ProfileOf(message));
}

}   // namespace

// ---------------------------------------------------------------- all rows

Ref<InfiniteScrollBinderBase> ItemChatBase::InfiniteScrollItem() {
  if (!_infiniteScrollItem) _infiniteScrollItem = Get<InfiniteScrollBinderBase>();
  return _infiniteScrollItem;
}
// A row hidden while it still grows would come back at the wrong scale, so the tween is stopped
// and the scale reset. OnHide runs last, because a request for help may take its message out of
// the list there.
void ItemChatBase::Hide() {
  SetActive(false);
  tween::Of(_canvas).Kill();
  _canvas->SetLocalScale({1, 1, 1});
  OnHide();
}
void ItemChatBase::UpdateItemData(const Value& data) {
  const auto row = data.Get<Shared<ItemChatData>>();
  if (!row) return;
  Data = row;
  UpdateUI(row);
}
void ItemChatBase::UpdateUI(const Shared<ItemChatData>&) {
  // The flag lives in the data and is cleared on first use, so a message pops up once and not
  // again when it scrolls back into sight. Data must be set before this is called, as
  // UpdateItemData does.
  if (std::exchange(Data->IsAnim, false)) OnAnimAppear();
}
void ItemChatBase::OnAnimAppear() {
  tween::Of(_canvas).Kill();
  _canvas->SetLocalScale({0, 0, 0});
  tween::Scale(_canvas, 1, 0.2f);
}
void ItemChatBase::OnClickHelp() {
  // The second argument is the row of a request for help; other rows have none to give.
  if (Data->ClickAction) Data->ClickAction(Message(), nullptr);
}
void ItemChatBase::OnClickShowProfile() { (*SocialPopUpManager::Instance)->ShowPopUp(SocialPopUpType::UserProfile, Message()->sender); }

// ---------------------------------------------------------------- written texts

void ItemTheirChat::UpdateUI(const Shared<ItemChatData>& data) {
  ItemChatBase::UpdateUI(data);
  _nameUser->SetText(data->SenderName);
  _chat->SetText(ProfanityFilter::I()->ReplaceAll(Message()->message));
  SetProfile();
  UpdateTime();
  UpdateHeight();
  Events::UpdateUIChat->Raise(this);
}
void ItemTheirChat::SetProfile() {
  if (!_avatarItem) _avatarItem = GetNode()->TryGetBelow<AvatarItem>(Node::Hidden::Included);
  if (!_frameItem) _frameItem = GetNode()->TryGetBelow<FrameItem>(Node::Hidden::Included);
  ShowFace(_avatarItem, _frameItem, *Message());
}
void ItemTheirChat::UpdateTime() {
  const Value& written = Message()->createdAt;
  // Until the server has stamped the message, its age is counted from now.
  timestamp = written.Is<DateTime>() ? written.Get<DateTime>() : Time::UtcNow();
  _time->SetText(GetTimer::ConvertTimerFromNow(timestamp.ToLocal()));
}
// Adds up fixed steps and renews the age text each time the sum reaches 60. A row without data
// just starts counting again.
void ItemTheirChat::OnFixedUpdate() {
  timeCount += Time::kFixedStep;
  if (timeCount < 60) return;
  timeCount = 0;
  if (Data) UpdateTime();
}
// The text must be set before this, as its wrapped height counts: a text 40 high makes a row of
// 110 + 40 = 150.
void ItemTheirChat::UpdateHeight() { InfiniteScrollItem()->UpdateHeight(defaultHeight + _chat->PreferredSize(_chat->GetNode()->Size().x).y); }

void ItemNotification::UpdateUI(const Shared<ItemChatData>& data) {
  ItemChatBase::UpdateUI(data);
  text->SetText(kFromLeft + Message()->message);
  Events::UpdateUINotiy->Raise(this);
}

// ---------------------------------------------------------------- requests for help

std::string ItemDonateCoin::DefaultString() const { return SSGuildSetting::I()->StringAskCoin; }
int ItemDonateCoin::Count() const { return SSGuildSetting::I()->CoinReceived_Donate; }
std::string ItemDonateLive::DefaultString() const { return SSGuildSetting::I()->StringAskLive; }
int ItemDonateLive::Count() const { return SSGuildSetting::I()->LiveReceived_Donate; }

void ItemDonate::DisableButton() { _button->SetInteractable(false); }
void ItemDonate::EnableButton() { _button->SetInteractable(true); }
// The view fills in a missing moreInfo when it adds a message, but not when it updates one, so the
// same limit of 5 is repeated here.
int ItemDonate::MaxDonate() const { return !Data || !Message()->moreInfo ? 5 : Message()->MaxDonate(); }

void ItemDonate::UpdateUI(const Shared<ItemChatData>& data) {
  ItemChatBase::UpdateUI(data);
  // The button may still be on from the message shown before. It comes back only for a teammate's
  // request that isn't full and that the player hasn't helped with yet.
  DisableButton();
  const std::string uid = SocialAccountData::UserID();
  IsMe = Message()->sender == uid;
  _button->SetActive(!IsMe);
  if (!IsMe && CountDonate() < MaxDonate() && !Message()->HasDonor(uid)) EnableButton();
  _title->SetText(kFromLeft + ReplaceAll(ReplaceAll(DefaultString(), "{displayname}", data->SenderName), "{count}", ToText(Count())));
  ShowFace(_avatarItem, _avatarItem ? _avatarItem->TryGet<FrameItem>() : nullptr, *Message());
  // The bar slides when a shown row is updated and jumps to its value otherwise.
  AnimationChangeStatusBar(CountDonate(), InfiniteScrollItem()->IsUpdate() ? 0.25f : 0);
  CustomUI();
  Events::UpdateUIDonate->Raise(this);
}

// With 2 of 5 the text is "2/5" and the bar goes to 0.4. A limit of 0 is divided as 1, which
// avoids a division by zero.
void ItemDonate::AnimationChangeStatusBar(int donate, float time) {
  _point->SetText(Format("{0}/{1}", donate, MaxDonate()));
  tween::Of(_statusBar).Kill();
  tween::Slide(_statusBar, static_cast<float>(donate) / static_cast<float>(std::max(MaxDonate(), 1)), time);
  // The full bar stays in sight for half a second. By then the row may show another message, so
  // CheckRemove counts anew.
  if (donate >= MaxDonate()) Later(0.5f, Action<>([this] { CheckRemove(); }));
}
void ItemDonate::CheckRemove() {
  if (!Data || CountDonate() < MaxDonate()) return;
  // Looks the message up by id, as indexes shift when rows go. If it is no longer listed the index
  // is -1, which RemoveItem ignores.
  if (const auto view = Scene::FindFirst<ChatTeamView>()) view->RemoveItem(view->GetIndexOfMessage(Message()->id));
}
void ItemDonate::OnClickHelp() {
  // Hands itself over, so that the view can lock the button while the help is sent and unlock it
  // if that fails.
  if (Data->ClickAction) Data->ClickAction(Message(), this);
}

// ---------------------------------------------------------------- gifts

void ItemTeamOffer::UpdateUI(const Shared<ItemChatData>& data) {
  ItemChatBase::UpdateUI(data);
  const std::string uid = SocialAccountData::UserID();
  IsYourMessage = uid == Message()->sender;
  OfferName = Message()->typeChat;
  txt_SenderName->SetText(data->SenderName);
  txt_Content->SetText(IsYourMessage ? YourString : TeammateString);
  // The author sees another text and no button. For teammates CanClaim decides, which also looks
  // at what is stored on the device.
  IsActiveBtnClaim = !IsYourMessage && ChatTeamView::CanClaim(Message());
  btn_Claim->SetActive(IsActiveBtnClaim);
  btn_Claim->SetInteractable(IsActiveBtnClaim);
  if (const auto nodding = TryGet<Animator>()) nodding->SetEnabled(IsActiveBtnClaim);
  Events::UpdateUITeamOffer->Raise(this);
}
void ItemTeamOffer::OnClickHelp() {
  // Locked before the claim starts. UpdateUI sets the button again when the view updates this row
  // with the answer.
  btn_Claim->SetInteractable(false);
  ItemChatBase::OnClickHelp();
}
