/*
 * Shows the team's messages as rows of a scrolling list and carries out the taps on requests and
 * gifts. AddMessage chooses a template and a click action for a message, and AddItemData enters
 * its id and its row. _listMessageID and the scroll list run in parallel, so an index found in one
 * is used in the other and both must change together. Donate sends a mail with the help and names
 * the donor in the same batch, while OnClickClaimTeamOffer writes the claim first and has the gift
 * given on the answer. Both keep the message's id in `donating` until that answer comes.
 */
#include "game/social/chat/chat_team_view.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/user_manager.h"
#include "game/social/chat/chat_controller.h"
#include "game/social/chat/chat_items.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/widgets/touch_screen_keyboard_controller.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(ChatTeamView, FIELDS(txtGuildName, imgBadge, keyboardController, scrollRect, silence))

using Key = Advance::Constant::FirestoreKey;
using Track = Advance::Constant::TrackingKey;

// ---------------------------------------------------------------- showing

void ChatTeamView::OnStart() {
  CustomViewCanvas::OnStart();
  keyboardController->SetActionOK(Action<std::string>([](std::string text) { ChatController::I()->SendPublicMessage(text); }));
}
void ChatTeamView::OnDisable() {
  // Leaving the view counts as having seen what is there. The controller may be gone already when
  // the scene closes.
  if (const auto chat = ChatController::I()) chat->SetLastTimeSeen();
}

void ChatTeamView::InitScrollview() {
  // Show may come many times, but the templates are handed over once.
  if (std::exchange(_IsInit, true)) return;
  const auto setting = SSGuildSetting::I();
  std::vector<Ref<Node>> templates;
  // The position in this list is the row number that AddMessage passes on, so the order must match
  // its Template enum: TheirChat is 0, AskCoin is 4, and the offers follow from 5 in the order of
  // TeamOfferDatas.
  for (const GuildItemType type :
       {GuildItemType::TheirChat, GuildItemType::MeChat, GuildItemType::AskLive, GuildItemType::Notification, GuildItemType::AskCoin})
    templates.push_back(setting->GetItemTemplate(type));
  for (const auto& offer : setting->TeamOfferDatas) templates.push_back(Assets::Load<Node>(offer.ItemTemplate));
  scrollRect->Init(templates);
}

void ChatTeamView::Show() {
  InitScrollview();
  CustomViewCanvas::Show();
  SocialGuildManager::I()->LoadGuildInfo(TypeGuildInfo::ViewChat);
  UpdateUI();
  Later(Time::kFixedStep, Action<>([this] { scrollRect->PopUpViews(true); }));   // the newest are in sight by then
}
void ChatTeamView::Hide() {
  keyboardController->Cancel();   // it would lie over what comes next, and send nothing from there
  CustomViewCanvas::Hide();
}
void ChatTeamView::Init() { SocialGuildManager::I()->LoadGuildInfo(TypeGuildInfo::ViewChat); }

void ChatTeamView::UpdateUI() {
  if (!IsShow) return;
  ChatController::I()->RefreshUI();
  ScrollRectSnapAnimation(0);
}
void ChatTeamView::UpdateUI(const Shared<GuildInfoAdvance>& guildInfo) {
  if (txtGuildName) txtGuildName->SetText(guildInfo->name);
  if (imgBadge) imgBadge->SetSprite(SSGuildSetting::I()->GetBadgeByID(guildInfo->badgeId, false));
}
void ChatTeamView::ScrollRectSnapAnimation(float time) { scrollRect->DOVerticalNormalized(0, time); }
// 0 is the lower end, where ScrollRectSnapAnimation(0) goes. The lowest two percent count as the
// end too, so a small drift doesn't matter.
bool ChatTeamView::IsAtEnd() const { return scrollRect->NormalisedPosition().y < 0.02f; }

// ---------------------------------------------------------------- rows

std::string ChatTeamView::GetUserName(const std::string& uid) const {
  // The player's own name comes from the account, so it is known even before the team's info is
  // loaded.
  if (uid == SocialAccountData::UserID()) return SocialAccountData::UserName();
  const auto teams = SocialGuildManager::I();
  if (!teams || !teams->GuildInfo) return "";
  const auto& members = teams->GuildInfo->members;
  const int at = members.FindIndex([&](const auto& member) { return member.uid == uid; });
  // An empty name makes AddMessage fall back on the one the message carries.
  return at < 0 ? "" : members[at].name;
}

// A request that is already full and an offer that TeamOfferDatas doesn't know return before
// AddItemData, so they get no row and their ids aren't listed.
void ChatTeamView::AddMessage(const Message& message, TypeChat typeChat, bool anim) {
  enum Template { Their, Me, AskLive, Notice, AskCoin, Offers };
  constexpr int kUsualLimit = 5;
  // Must come before the limit is read: without moreInfo MaxDonate is 0, and a request nobody has
  // answered would count as full.
  if (!message->moreInfo) message->moreInfo = {{Key::MAX_DONATE, kUsualLimit}};
  const bool isOwn = message->sender == SocialAccountData::UserID();
  const auto data = New<ItemChatData>();
  data->IsAnim = anim;
  data->ChatMessageAdvance = message;
  data->SenderName = isOwn ? YOURNAME : GetUserName(message->sender);
  // The sender may have left the team or its info may not be loaded; the profile sent with the
  // message then gives the name.
  if (data->SenderName.empty()) data->SenderName = message->moreInfo.Get(Key::DISPLAY_NAME).Text();

  using Click = Action<Message, Ref<ItemDonate>>;
  const bool isFull = message->Donors() >= message->MaxDonate();
  int row = Their;
  switch (typeChat) {
    case TypeChat::chat: row = isOwn ? Me : Their; break;
    case TypeChat::notification: row = Notice; break;
    case TypeChat::donate_live:
    case TypeChat::donate_coin:
      if (isFull) return;
      row = typeChat == TypeChat::donate_live ? AskLive : AskCoin;
      data->ClickAction = Click([this, typeChat](Message asked, Ref<ItemDonate> item) { Donate(asked, item, typeChat); }).With(this);
      break;
    case TypeChat::team_offer:
      row = SSGuildSetting::I()->TeamOfferDatas.FindIndex([&](const auto& offer) { return offer.OfferName == message->typeChat; });
      if (row < 0) return;
      // The second offer has index 1 and so gets row 5 + 1 = 6, its template's place in
      // InitScrollview.
      row += Offers;
      data->ClickAction = Click([this](Message gift, Ref<ItemDonate> item) { OnClickClaimTeamOffer(gift, item); }).With(this);
      break;
  }
  AddItemData(data, row, message->id);
}

void ChatTeamView::AddItemData(const Shared<ItemChatData>& data, int itemID, const std::string& messageID) {
  // A message that is listed already gets no second row; its changes come through UpdateItemData.
  if (_listMessageID.Contains(messageID)) return;
  _listMessageID.Add(messageID);
  scrollRect->AddItemData(data, itemID, 0);
  ShowSilence();
}
void ChatTeamView::ShowSilence() {
  if (silence) silence->SetActive(_listMessageID.Empty());
}
int ChatTeamView::GetIndexOfMessage(const std::string& id) const { return _listMessageID.IndexOf(id); }

void ChatTeamView::UpdateItemData(const Message& message) {
  const int index = GetIndexOfMessage(message->id);
  if (index < 0) return;
  // The row's data is kept and only its message exchanged, so the sender's name and the click
  // action stay as AddMessage set them.
  const auto data = scrollRect->GetItemData(index).Get<Shared<ItemChatData>>();
  data->ChatMessageAdvance = message;
  scrollRect->UpdateItemData(index, data);
}
void ChatTeamView::RemoveItem(int index) {
  // Takes the -1 of GetIndexOfMessage as well, so callers needn't check whether the message is
  // still listed.
  if (index < 0 || index >= _listMessageID.Count()) return;
  // The id goes first. If the row is hidden while it is taken out, its CheckRemove finds no index
  // any more and nothing is removed twice.
  _listMessageID.RemoveAt(index);
  scrollRect->RemoveItemByIndex(index);
  ShowSilence();
}
void ChatTeamView::ClearAll() {
  _listMessageID.Clear();
  scrollRect->DestroyAllItem();
  // ShowSilence would turn the hint on here, because the list is empty now. It stays off until
  // rows are added or removed again.
  if (silence) silence->SetActive(false);
}

// ---------------------------------------------------------------- what is written

void ChatTeamView::SendNotification(ItemNotificationType::TypeNotification type) {
  const bool hasJoined = type == ItemNotificationType::TypeNotification::Join;
  const std::string sentence = SocialAccountData::UserName() + (hasJoined ? " joined the team" : " left the team");
  Log::Info(sentence);
  ChatController::I()->SendPublicNotificationMessage(sentence);
}

// Enters the player in the message in memory. The list is null before the first donor, and a name
// that is there already isn't added again.
static void NoteDonor(const Shared<ChatMessageAdvance>& message) {
  if (!message->idMemberDonate) message->idMemberDonate = {};
  if (!message->HasDonor(SocialAccountData::UserID())) message->idMemberDonate.Add(SocialAccountData::UserID());
}

// Each teammate helps once: while the mail is on its way, more taps do nothing.
void ChatTeamView::Donate(const Message& message, Ref<ItemDonate> row, TypeChat kind) {
  // The insert stands last on purpose: an id enters `donating` only when the help is really sent.
  // Put first, it would stay there after a refused tap and block the message, since only the
  // answer erases it.
  if (message->Donors() >= message->MaxDonate() || message->HasDonor(SocialAccountData::UserID()) || !donating.insert(message->id).second) return;
  if (row) row->GetGift();
  const auto setting = SSGuildSetting::I();
  const bool isCoin = kind == TypeChat::donate_coin;
  const SSItemMailBoxData* const texts = SSMailSetting::I()->FindItemMailBox(isCoin ? ChatKind::DONATE_COIN : ChatKind::DONATE_LIVE);
  const auto mail = New<MailMessageAdvance>();
  // Made of message and donor, such as "m1_u2" for help by u2 with message m1, so one player's
  // help with one request has the same id each time.
  mail->id = message->id + "_" + SocialAccountData::UserID();
  mail->uid = message->sender;
  mail->GiftMails = {isCoin ? SSGiftInfo{setting->CoinDonateID, setting->CoinReceived_Donate}
                            : SSGiftInfo{setting->LiveDonateID, setting->LiveReceived_Donate}};
  mail->info =
      New<MailInfo>(MailInfo{.senderName = SocialAccountData::UserName(), .mailType = isCoin ? ChatKind::DONATE_COIN : ChatKind::DONATE_LIVE});
  if (texts) {
    mail->info->description = texts->DefaultDescription;
    mail->info->title = texts->DefaultTitle;
    mail->info->content = texts->DefaultContent;
  }
  const auto answered = [this, message, row](FirestoreQueryResult result) {
    // Erased on success and failure alike. After a failure the button is turned on again too, so
    // the player can try once more.
    donating.erase(message->id);
    if (result.Success) {
      // Noted before the tracking, so that helpCount includes this help: with 4 of 5 before, it
      // reports 5 and isFull is true.
      NoteDonor(message);
      SocialGuildManager::I()->AddHelp();
      TrackEventDonate(message);
    } else if (row) {
      row->EnableButton();
    }
    SocialAdvanceListener::Guild::OnDonate->Raise(row, result.Success);
  };
  // The message names its donor together with the gift: if the answer gets lost, it still tells who has helped.
  auto donor = FirestoreManager::Batch::Create();
  // Joined adds this one name to those in the database, so two teammates who help at the same
  // moment both stay listed. The new updatedAt marks the message as changed.
  donor.Update(Collection::USER_CHAT, message->id, {{"idMemberDonate", Joined{{SocialAccountData::UserID()}}}, {"updatedAt", ServerTime()}});
  if (const auto mails = *MailManager::instance)
    mails->Send(mail, SSMailSetting::I()->DefaultMailExpireTime * Advance::Constant::Time::SECOND_PER_DAY,
                Action<FirestoreQueryResult>(answered).With(this), donor);
  if (const auto teams = *GuildManager::instance) teams->Caching->Clear();
}

void ChatTeamView::TrackEventDonate(const Message& message) {
  const auto game = *ISocialServicesData::Delegate;
  if (!game) return;
  game->TrackEvent(
      Track::SOCIAL_GUILD_HELP,
      {{"type", message->typeChat}, {"id", message->id}, {"helpCount", message->Donors()}, {"isFull", message->Donors() >= message->MaxDonate()}});
}

// Stored from the claim until the gift is given. If the game ends in between, the message names the player already, yet he may claim again.
static std::string AskedKey(const std::string& gift) { return "GiftAsked_" + gift; }
bool ChatTeamView::CanClaim(const Message& gift) { return !gift->HasDonor(SocialAccountData::UserID()) || Store::Has(AskedKey(gift->id)); }

// Whoever gives what the gift holds hears it only once the claim is written. A claim that failed may be tried again.
void ChatTeamView::OnClickClaimTeamOffer(const Message& message, Ref<ItemDonate>) {
  // The same order as in Donate: the id is entered only after CanClaim has agreed, and a second
  // tap fails on the insert while the claim is on its way.
  if (!CanClaim(message) || !donating.insert(message->id).second) return;
  // Stored before the message names the player. In the other order, a game that ends in between
  // could leave a name without a key, and CanClaim would refuse the gift for good.
  Store::SetText(AskedKey(message->id), "1");
  // Remembered so that a failed claim can put the message back as it was, whatever stamp the
  // update has given it.
  const Value updatedAt = message->updatedAt;
  const auto answered = [=, this, player = SocialAccountData::UserID()](Value result) {
    donating.erase(message->id);
    // An answer of another type stops here as well. In both cases the key stays stored, so the
    // claim remains open.
    if (!result.Is<FirestoreQueryResult>() || player != SocialAccountData::UserID()) return;   // another account plays by now: it waits for its own
    const bool success = result.Get<FirestoreQueryResult>().Success;
    if (!success) {
      // The name was entered before the answer was known, so a failure takes it out again;
      // otherwise the message in memory would show a gift as taken that the database never noted.
      message->idMemberDonate.Remove(SocialAccountData::UserID());
      message->updatedAt = updatedAt;
    }
    // Deleting the key and giving the gift belong together. If only the deletion lasted, the
    // message would name the player with no key left, and the gift could not be claimed again.
    Store::Together([&] {
      if (success) Store::Delete(AskedKey(message->id));
      BoughtGoods::Keep(success ? "Gift_" + message->id : "",
                        [&] { SocialAdvanceListener::Guild::OnReceiveTeamOffer->Raise(message->typeChat, success); });
    });
    if (success) SocialAccountData::PushPlayerDataToServer();
    // Comes last, because the row asks CanClaim while it redraws and needs the final donors and
    // key. After a success the button goes, after a failure it returns.
    UpdateItemData(message);
  };
  // Has to come before the update, since the message itself is what is sent and it must name the
  // player by then.
  NoteDonor(message);
  ChatController::I()->Chat()->UpdatePublicMessage(message.As<SocialServices::Chat::IChatMessage>(), Action<Value>(answered).With(this));
}
