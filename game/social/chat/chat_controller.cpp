/*
 * Links the team chat's client with its view: it sends messages and turns each delivered list into
 * changes of rows. SetUpChat comes first, since Send does nothing until _chat is set. A delivery
 * replaces cacheMessages, reports the unseen ones and, while the view is active, starts
 * RefreshRows. That updates known rows through TakeChanges and adds others through NewMessages and
 * Show. oldMessages holds copies of the messages already passed to Show, and isFirstLoad marks the
 * first filling, which orders gifts and scrolls differently.
 */
#include "game/social/chat/chat_controller.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/user_manager.h"
#include "game/social/chat/chat_manager.h"
#include "game/social/chat/chat_team_view.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/duration_timer.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

using namespace SocialServices::Chat;

DESCRIBE(ChatController, FIELDS(_manager, _chatTeamView))

namespace {

// A stamp that holds no date counts as now, so such a message passes for a new one.
DateTime StampOf(const Value& stamp) { return stamp.Is<DateTime>() ? stamp.Get<DateTime>() : Time::UtcNow(); }
bool IsOwn(const std::string& sender) { return sender == SocialAccountData::UserID(); }

}   // namespace

// ---------------------------------------------------------------- the way to the team

void ChatController::SetUpChat() {
  _chatTeamView->InitScrollview();
  _manager->Initialize<ChatMessageAdvance>();
  _chat = _manager->Client();
  // View and listener are ready before Connected, so that the first delivery finds both.
  _manager->AddListener(this);
  Connected();
}
void ChatController::Connected() {
  if (_chat) _chat->Connect();
}
void ChatController::Disconnected() {
  if (_chat) _chat->Disconnect();
}
void ChatController::OnConnected() {
  // Listening starts on connecting and for the guild of that moment; without a guild the client
  // stays connected but is given nothing to listen to.
  if (SocialAccountData::HasGuild()) _chat->Listen({SocialAccountData::GuildId()}, kLimit);
}

// The next team, or the same one after signing in again, begins with all that is kept of its talk.
void ChatController::ClearAll() {
  _chatTeamView->ClearAll();
  oldMessages.Clear();
  // Null and not an empty list: null ends a refresh that is still waiting, while an empty list
  // would make it call ShowSilence.
  cacheMessages = nullptr;
  isFirstLoad = true;
}
void ChatController::Refresh() { _chatTeamView->UpdateUI(); }
void ChatController::UpdateUI(const Shared<GuildInfoAdvance>& team) { _chatTeamView->UpdateUI(team); }
void ChatController::SendNotification(bool hasJoined) {
  using Type = ItemNotificationType::TypeNotification;
  _chatTeamView->SendNotification(hasJoined ? Type::Join : Type::Left);
}

void ChatController::LoadUser(const Action<bool, bool, ValueMap>& callback) {
  FirestoreManager::I()->GetData(Collection::USER, SocialAccountData::UserID(), Action<FirestoreQueryResult>([callback](FirestoreQueryResult result) {
                                   // The first flag tells whether the query worked, the second
                                   // whether it found a document.
                                   callback(result.Success, static_cast<bool>(result.DocSnapshot), result.DocSnapshot.fields);
                                 }));
}

// ---------------------------------------------------------------- writing

void ChatController::Send(const Shared<ChatMessageAdvance>& message, int hours, const Action<Value>& callback) {
  // Without a client the callback isn't called, so a caller that waits for it has to check Chat()
  // beforehand.
  if (_chat) _chat->SendPublicMessage(message, hours * Advance::Constant::Time::SECOND_PER_HOUR, callback);
}

void ChatController::SendPublicMessage(std::string chat) {
  if (!SocialAccountData::HasGuild() || chat.empty()) return;
  Send(ChatMessageAdvance::Create(SocialAccountData::GuildId(), chat, ChatKind::NORMAL, false, nullptr),
       SSGuildSetting::I()->ExpireTimeNormalMessage_Hour, Action<Value>([](Value result) {
         if (!result.Get<FirestoreQueryResult>().Success) SocialGuildManager::I()->LookAgain();
       }));
}
void ChatController::SendPublicNotificationMessage(const std::string& chat) {
  if (chat.empty()) return;
  Send(ChatMessageAdvance::Create(SocialAccountData::GuildId(), chat, ChatKind::NOTIFICATION, false, nullptr),
       SSGuildSetting::I()->ExpireTimeNotifyMessage_Hour);
}

void ChatController::SendPublicDonateMessage(const std::string& donateType, const Action<Value>& callback) {
  // Leaves without calling back, unlike the team offer below; AskButtonController checks the guild
  // itself for this reason.
  if (!SocialAccountData::HasGuild()) return;
  const auto setting = SSGuildSetting::I();
  // Prefix and ID together must equal DONATE_COIN or DONATE_LIVE, or Show won't draw the message
  // as a donation. An ID of "coin" makes the text "asked for coins".
  const auto message = ChatMessageAdvance::Create(SocialAccountData::GuildId(), "asked for " + donateType + "s", ChatKind::DONATE + donateType, true,
                                                  {{Advance::Constant::FirestoreKey::MAX_DONATE, (*ISocialServicesData::Delegate)->MaxDonate()}});
  const int hours = donateType == setting->CoinDonateID   ? setting->ExpireTimeDonateCoin_Hour
                    : donateType == setting->LiveDonateID ? setting->ExpireTimeDonateLive_Hour
                                                          : 0;
  Send(message, hours, callback);
}

void ChatController::SendPublicTeamOfferMessage(const std::string& offerName, const Action<bool>& callback) {
  // Lets the paths below answer without checking for a callback; a missing guild or an unknown
  // offer is answered with false at once.
  const auto answer = [callback](bool success) {
    if (callback) callback(success);
  };
  if (!SocialAccountData::HasGuild()) return answer(false);
  const auto* const offer = SSGuildSetting::I()->GetTeamOfferData(offerName);
  if (!offer) {
    answer(false);
    return Log::Error("Offer name '" + offerName + "' is not found!");
  }
  // The offer's name travels as the message kind, by which NewMessages and Show look up the offer
  // again.
  Send(ChatMessageAdvance::Create(SocialAccountData::GuildId(), "team offer", offerName, true, nullptr), offer->ExpireTime_Hour,
       Action<Value>([answer](Value result) {
         if (!result.Is<FirestoreQueryResult>()) Log::Error("result wrong format!");
         answer(result.Get<FirestoreQueryResult>().Success);
       }));
}

// ---------------------------------------------------------------- what is new

void ChatController::SetLastTimeSeen() { Store::SetText(key_lastTimeSeen, Time::Now().ToBinaryText()); }

DateTime ChatController::GetCreateAtLastTimeSeen() const {
  const std::string text = Store::GetText(key_lastTimeSeen);
  const auto seen = DateTime::FromBinaryText(text);
  // Text that isn't in the binary form is tried as a written date. Missing or unreadable text
  // gives kMin, before which no message lies, so all from others count as unseen.
  const DateTime at = seen ? seen->ToLocal() : DateTime::ParseAny(text).value_or(DateTime::kMin);
  return at <= Time::Now() ? at : DateTime::kMin;   // else it was stored while the clock stood ahead
}

void ChatController::OnGetPublicMessages(const std::string&, const ChatMessages& messages) {
  cacheMessages = messages;
  // Told even while the chat is closed, when RefreshUI draws nothing.
  TellUnseen();
  RefreshUI();
}
void ChatController::TellUnseen() const {
  if (!cacheMessages) return;
  int unseen = 0;
  // The condition adds 1 or 0. With five messages, two of them own and one of the others already
  // seen, unseen ends at 2.
  for (const auto& message : cacheMessages) unseen += !IsOwn(message->sender) && LaterThanLastTimeSeen(StampOf(message->createdAt));
  if (unseen > 0) SocialAdvanceListener::Guild::OnGetNewMessage->Raise(unseen);
}

void ChatController::RefreshUI() {
  // A delivery that comes while the view is inactive stays in cacheMessages, and its messages
  // still count as new at the next refresh.
  if (_chatTeamView->IsActive()) StartRoutine(RefreshRows());
}

Routine ChatController::RefreshRows() {
  if (!SocialAccountData::HasGuild() || !cacheMessages) co_return;
  // Nothing is awaited after this, so another refresh can't slip in between comparing the messages
  // and recording them, which could add a row twice.
  co_await Until([] { return SocialGuildManager::I() && SocialGuildManager::I()->GuildInfo; });
  if (!cacheMessages) co_return;   // the team was left meanwhile
  if (cacheMessages.Empty()) co_return _chatTeamView->ShowSilence();
  // Goes before Show, so that only rows of earlier refreshes are compared.
  TakeChanges();
  const auto messages = NewMessages();
  // Must be read before rows are added, since they move the end. A player's own message sets
  // isToEnd through Show, wherever the list stands.
  bool isToEnd = !messages.Empty() && _chatTeamView->IsAtEnd();   // who reads back isn't torn away
  for (const auto& message : messages) isToEnd |= Show(message);
  if (isFirstLoad) _chatTeamView->ScrollRectSnapAnimation(1);
  if (!isFirstLoad && isToEnd) _chatTeamView->ScrollRectSnapAnimation(0.25f);
  isFirstLoad = false;
}

void ChatController::TakeChanges() {
  for (const auto& old : oldMessages) {
    const int at = cacheMessages.FindIndex([&](const auto& message) { return message->id == old->id; });
    // A message that is no longer delivered keeps its row as it is.
    if (at < 0) continue;
    const auto now = cacheMessages[at].As<ChatMessageAdvance>();
    // Equal only when both stamps are dates with the same text; without a date the message counts
    // as changed and is taken over again.
    const bool isSame = now->updatedAt.Is<DateTime>() && old->updatedAt.Is<DateTime>() && now->updatedAt.Text() == old->updatedAt.Text();
    if (isSame) continue;
    old->updatedAt = now->updatedAt;
    // Rows of plain talk and notifications aren't redrawn, though their new stamp is kept.
    if (now->typeChat != ChatKind::NORMAL && now->typeChat != ChatKind::NOTIFICATION) _chatTeamView->UpdateItemData(now);
  }
}

// Told by their ids, not by their dates, since clocks may have stood wrong. When the chat opens, gifts that can be claimed come last.
List<Shared<ChatMessageAdvance>> ChatController::NewMessages() const {
  List<Shared<ChatMessageAdvance>> taken, gifts;
  const auto setting = SSGuildSetting::I();
  for (const auto& entry : cacheMessages) {
    const auto message = entry.As<ChatMessageAdvance>();
    const bool isShown = oldMessages.FindIndex([&](const auto& old) { return old->id == message->id; }) >= 0;
    // Both times are made universal, so that a local and a UTC time compare rightly. Expired
    // messages aren't recorded and are tested again at each refresh.
    if (isShown || message->ttl.ToUniversal() < DurationTimer::Now().ToUniversal()) continue;
    const bool isPlain = message->typeChat == ChatKind::NORMAL || message->typeChat == ChatKind::NOTIFICATION ||
                         message->typeChat == ChatKind::DONATE_LIVE || message->typeChat == ChatKind::DONATE_COIN;
    // After the first filling, messages keep the order of delivery. During it, one that is neither
    // of the four plain kinds nor a known team offer is left out.
    if (!isFirstLoad || isPlain)
      taken.Add(message);
    else if (setting->GetTeamOfferData(message->typeChat))
      (IsOwn(message->sender) || !ChatTeamView::CanClaim(message) ? taken : gifts).Add(message);
  }
  // A first delivery of a claimable gift, then texts A and B, comes out as A, B, gift.
  taken.AddAll(gifts);
  return taken;
}

bool ChatController::Show(const Shared<ChatMessageAdvance>& message) {
  oldMessages.Add(New<ChatMessageAdvance>(*message));   // a copy: the delivered one may change in place
  using Kind = ChatTeamView::TypeChat;
  static const std::map<std::string, Kind> kKinds = {{ChatKind::NORMAL, Kind::chat},
                                                     {ChatKind::NOTIFICATION, Kind::notification},
                                                     {ChatKind::DONATE_LIVE, Kind::donate_live},
                                                     {ChatKind::DONATE_COIN, Kind::donate_coin}};
  // A kind found neither here nor among the team offers gets no row, but it is already recorded
  // and won't be tried again.
  const auto kind = kKinds.find(message->typeChat);
  if (kind != kKinds.end())
    _chatTeamView->AddMessage(message, kind->second, !isFirstLoad && kind->second != Kind::notification);
  else if (SSGuildSetting::I()->GetTeamOfferData(message->typeChat))
    _chatTeamView->AddMessage(message, Kind::team_offer, !isFirstLoad);
  // Tells RefreshRows to scroll to the end for the player's own message.
  return IsOwn(message->sender);
}
