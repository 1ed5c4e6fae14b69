/*
 * Keeps the mailbox in step with the cloud and hands out what mails hold. Answers of MailManager
 * arrive through the MailListener events followed in OnEnable, are filtered, and go on to
 * MailLayer, which may be absent. A claim that gives something runs through Take: mark the mails
 * in the cloud, give and note it in Store, then delete. The takenBy mark keeps other devices off,
 * while the MailGiven_ note keeps this one from giving again when a deletion fails.
 */
#include "game/social/mail/social_mail_manager.h"

#include "engine/base/codec.h"
#include "engine/device/store.h"
#include "engine/scene/follow.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/mailbox/social_mail_layer.h"
#include "game/social/mail/social_mail_type.h"
#include "game/social/profiles/social_account_data.h"

DESCRIBE(SocialMailManager, FIELDS(MailLayer) OPERATIONS(ShowMail, HideMail))

using Advance::Constant;
using SocialServices::Logger;

namespace {

const Ref<ISocialServicesConstant>& Game() { return *ISocialServicesData::Delegate; }
void Track(const char* event, const ValueMap& parameters = nullptr) {
  if (Game()) Game()->TrackEvent(event, parameters);
}
// Needs a living MailManager: there is no check here, so OnStart and OnLoggedIn test
// MailManager::instance first.
MailManager& Box() { return *MailManager::instance->Get(); }
bool IsDonation(const MailMessageAdvance& mail) { return !mail.info || Contains(mail.info->mailType, "donate"); }

// ---------------------------------------------------------------- taking

using Mails = std::vector<Shared<MailMessageAdvance>>;
using Give = std::function<void(const Mails& due)>;

std::string GivenKey(const std::string& mail) { return "MailGiven_" + mail; }   // until the mail is gone
std::string Taker() {
  constexpr const char* kKey = "MailTaker";   // names this game; stored beside what mails gave, so that both get lost together
  if (!Store::Has(kKey)) Store::SetText(kKey, ToHex(RandomBytes(8)));
  return Store::GetText(kKey);
}
// No mark, or this game's own, gives false. A mail marked here whose answer got lost can therefore
// be taken again.
bool IsTakenElsewhere(const Document& mail) {
  const std::string taker = mail.fields.Get("takenBy").Text();
  return !taker.empty() && taker != Taker();
}
bool IsGiven(const Document& mail) { return Store::Has(GivenKey(mail.id)); }

// Nobody can claim a mail again, so what it gave must outlive another device's game, as purchases do. Not so small gifts of teammates: the
// list is short, and they would push purchases out.
bool IsKept(const Mails& mails) {
  // One answer for the whole group: a system mail with gifts makes it true, but a single restoring
  // mail beside it makes it false.
  const auto any = [&](auto has) { return std::any_of(mails.begin(), mails.end(), has); };
  return any([](const auto& mail) { return !IsDonation(*mail) && mail->HasGifts(); }) &&
         !any([](const auto& mail) { return ItemMailDonateExtensions::IsRestore(mail->GiftMails); });
}

// Mails that already have a note are left out, so a repeated Take gives nothing for them. Notes
// and gifts are written within one Store::Together. Since give runs only when due is not empty,
// ClaimMail can read due[0].
void GiveOnce(const Mails& mails, const Give& give) {
  Store::Together([&] {
    Mails due;
    for (const auto& mail : mails)
      if (!Store::Has(GivenKey(mail->id))) due.push_back(mail), Store::SetText(GivenKey(mail->id), "1");
    if (!due.empty()) BoughtGoods::Keep(IsKept(due) ? "Mail_" + due[0]->id : "", [&] { give(due); });
  });
  // Comes before Take goes on to delete: a mail gone from the cloud before its gifts were saved
  // could not be claimed again.
  Store::Save();
  SocialAccountData::PushPlayerDataToServer();
}

// The note is dropped only after a successful deletion; otherwise the mail could come back with a
// later page and give twice. The callback runs either way.
void Delete(const std::vector<std::string>& ids, const Action<>& callback) {
  Box().MultipleDelete(ids, [=](const FirestoreQueryResult& deleted) {
    for (const std::string& id : ids)
      if (deleted.Success) Store::Delete(GivenKey(id));
    callback();
  });
}

// Mails are marked in the cloud, then given, then deleted. Whatever gets lost on the way, they can be taken again and give once.
void Take(const Mails& mails, const Give& give, const Action<bool>& callback) {
  std::vector<std::string> ids;
  auto marks = FirestoreManager::Batch::Create();
  for (const auto& mail : mails) {
    ids.push_back(mail->id);
    marks.Update(Collection::USER_MAIL, mail->id, {{"takenBy", Taker()}});
  }
  marks.Commit([=, player = LoginManager::UserId()](const FirestoreQueryResult& marked) {
    if (!marked.Success || player != LoginManager::UserId()) return callback(false);   // another account plays by now: they wait for theirs
    GiveOnce(mails, give);
    // Reports success even when the deletion fails, since the gifts are given by then. The note
    // stays, and OnFetchedMails deletes the mail when it meets it again.
    Delete(ids, Action<>([=] { callback(true); }));   // what follows counts those that are left
  });
}

}   // namespace

void SocialMailManager::OnCreate() {
  if (!*Instance) Instance = Ref<SocialMailManager>(this);
}
void SocialMailManager::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &SocialMailManager::OnLoggedIn);
  Follow(SocialListener::OnDeletedAccount, this, &SocialMailManager::OnDeletedAccount);
  Follow(MailListener::OnReloaded, this, &SocialMailManager::OnReloadedMails);
  Follow(MailListener::OnFetched, this, &SocialMailManager::OnFetchedMails);
  Follow(MailListener::OnGetMailCount, this, &SocialMailManager::OnGetMailCount);
  Follow(MailListener::OnFetchedAll, this, &SocialMailManager::OnFetchedAll);
}
void SocialMailManager::OnStart() {
  if (*MailManager::instance && !Box().IsListening()) OnLoggedIn(LoginManager::IsLoggedIn());   // who was quicker than this scene
}
// If a fetch were cut short with the flag still up, PlayFetchMail would return at once from then
// on.
void SocialMailManager::OnDisable() { _isFetching = false; }

void SocialMailManager::ShowMail() {
  if (!MailLayer) return;
  MailLayer->Show();
  FetchFirstPage();
  Track(Constant::TrackingKey::SOCIAL_MAIL_VIEW);
}
void SocialMailManager::HideMail() { MailLayer->Hide(); }

// ---------------------------------------------------------------- what has come

Shared<MailMessageAdvance> SocialMailManager::Read(const Document& document) {
  // OnFetchedMails reads mail->info without a check, so a mail of the old format gets its info
  // here, at once in memory and then in the cloud.
  const auto mail = MailMessageAdvance::Of(document);
  if (!mail->info) UpdateInfoToOldMail(mail);
  return mail;
}

void SocialMailManager::OnLoggedIn(bool success) {
  if (success && *MailManager::instance) Box().Listen(1);
}

void SocialMailManager::OnReloadedMails(bool failed, std::string, ValueMap, Value documents) {
  Logger::Log("on reload mail");
  if (failed) return;
  Box().Caching->Clear();
  const auto view = New<SocialMailLayer::MailViewData>();
  const auto& mails = view->listMailMessageAdvance;
  const List<Document> newest = documents.Get<List<Document>>();
  for (const Document& document : newest)
    if (!IsTakenElsewhere(document) && !IsGiven(document)) mails.Add(Read(document));
  if (newest.Empty())
    TellCount(0);
  else
    GetMailCount();
  // An empty answer still goes to the layer, as the box is empty then. When mails came but all
  // were filtered out, the layer keeps what it shows.
  if (MailLayer && (newest.Empty() || !mails.Empty())) MailLayer->OnReloadMail(view, true);
}

void SocialMailManager::FetchFirstPage() { StartRoutine(PlayFetchMail(SSMailSetting::I()->LimitListen)); }
Routine SocialMailManager::PlayFetchMail(int count) {
  // The exchange raises the flag and returns its old value, so a second call ends here while the
  // first still waits for the login or its page.
  if (std::exchange(_isFetching, true)) co_return;
  co_await Until([] { return LoginManager::IsLoggedIn(); });
  Box().Fetch(count);
}

void SocialMailManager::OnFetchedMails(bool failed, std::string, ValueMap, Value documents) {
  Logger::Log("on fetch mail");
  // Lowered before the early returns below, or a failed page would block later fetches.
  _isFetching = false;
  if (const auto popups = *SocialPopUpManager::Instance) popups->HideLoadingInstant();
  if (!MailLayer) return;
  if (failed) return MailLayer->AskAgain();
  const auto settings = SSMailSetting::I();
  const List<Document> page = documents.Get<List<Document>>();
  const auto view = New<SocialMailLayer::MailViewData>();
  const auto& mails = view->listMailMessageAdvance;
  // A mail already given here is deleted again and not shown. One taken elsewhere, or of a type
  // the settings do not contain, is skipped.
  for (const Document& document : page)
    if (IsGiven(document))
      Delete({document.id}, Action<>([] {}));   // the first deletion got lost
    else if (const auto mail = IsTakenElsewhere(document) ? nullptr : Read(document); mail && settings->IsContainMailType(mail->info->mailType))
      mails.Add(mail);
  // Judged by the page as it came, not by what is left of it: a page full of skipped mails is not
  // the end. LastData likewise may be a skipped mail, so that paging moves past it.
  if (page.Empty())
    MailLayer->CheckStopLoadMore();
  else
    MailLayer->LastData = page.Last();
  // If all ten mails of a page were skipped, there would be nothing new to show, so the next page
  // is asked for at once. An empty page ends this chain.
  if (mails.Empty() && !page.Empty()) return MailLayer->LoadMore();
  MailLayer->OnReloadMail(view, false);
}

void SocialMailManager::GetMailCount() { Box().GetMailCount(IS_READ_FIELD); }
void SocialMailManager::OnGetMailCount(bool failed, std::string, ValueMap parameters, Value counts) {
  if (failed) return;
  // Only a newer answer counts. With 100 stored, 101 is taken over and 99 is dropped. Another 100
  // is dropped too, but the count is asked for again a little later.
  if (const Value response = parameters.Get("responseTimestamp")) {   // a slower answer may be older
    if (_lastMailCountTimestamp == response.Get<int64_t>())
      Later(1, Action<>([this] { GetMailCount(); }));   // or newer: two within a second look alike
    if (_lastMailCountTimestamp >= response.Get<int64_t>()) return;
    _lastMailCountTimestamp = response.Get<int64_t>();
  }
  if (counts["unread"].IsNumber()) TellCount(counts["unread"].Get<int>());
}
void SocialMailManager::TellCount(int unread) {
  MailLayer ? MailLayer->SetMailsCount(unread) : SocialAdvanceListener::Mail::OnGetMailCount->Raise(unread);
}

// The first page is asked for right away, but PlayFetchMail holds the request until somebody is
// logged in.
void SocialMailManager::OnDeletedAccount(bool success) {
  if (!success) return;
  Box().Caching->Clear();
  if (MailLayer) MailLayer->OnDeleteAccount();
  TellCount(0);
  FetchFirstPage();
}

// ---------------------------------------------------------------- claiming

void SocialMailManager::ClaimMail(const Shared<MailMessageAdvance>& mail, Action<bool> callback, bool isDelete) {
  if (Game() && !Game()->CanClaimMail(mail)) return callback(false);
  // A mail without info gives only if its first gift is of a known kind. What gives nothing is
  // deleted below without a mark, as there is nothing that could be given twice.
  const bool gives = !isDelete && (mail->info || (mail->HasGifts() && SSGiftSetting::I()->IsExistInGiftData(mail->GiftMails.First().nameGift)));
  const auto answer = [=](bool success) {
    if (!success) {
      SocialPopUpManager::Instance->Get()->ShowPopUp(SocialPopUpType::Notice, "Error!Please Try Again!");
    } else if (isDelete) {
      Logger::Log("Delete Mail");
      Track(Constant::TrackingKey::SOCIAL_MAIL_DELETE);
    } else if (gives) {
      if (IsDonation(*mail)) SocialAdvanceListener::Guild::OnReceiveHelp->Raise(1);
      const ValueMap gifts;
      for (const SSGiftInfo& gift : mail->GiftMails) gifts.Set(gift.nameGift, gift.countGift);
      Track(Constant::TrackingKey::SOCIAL_MAIL_CLAIM, gifts);
    }
    if (callback) callback(success);
  };
  if (!gives) return Box().Delete(mail->id, [=](const FirestoreQueryResult& deleted) { answer(deleted.Success); });
  const auto give = [](const Mails& due) { SocialAdvanceListener::Mail::OnReceiveMail->Raise(due[0]->GiftMails); };
  Take({mail}, give, answer);
}

// Kinds keep the order in which they first appear, and missing lists are passed over. Coin 5 and
// live 1, then coin 10, become coin 15 and live 1.
List<SSGiftInfo> SocialMailManager::MergeGifts(const std::vector<List<SSGiftInfo>>& all) {
  const List<SSGiftInfo> merged;
  for (const auto& gifts : all)
    if (gifts)
      for (const SSGiftInfo& gift : gifts) {
        const int known = merged.FindIndex([&](const SSGiftInfo& g) { return g.nameGift == gift.nameGift; });
        if (known < 0)
          merged.Add(gift);
        else
          merged[known].countGift += gift.countGift;
      }
  return merged;
}

void SocialMailManager::OnFetchedAll(bool failed, std::string, ValueMap, Value documents) {
  std::vector<Shared<MailMessageAdvance>> mails;
  int donations = 0;
  if (!failed)
    for (const Document& document : documents.Get<List<Document>>()) {
      if (IsTakenElsewhere(document) || IsGiven(document)) continue;
      // Not through Read: writing info to mails that are about to be deleted would be wasted, and
      // IsDonation copes without it.
      const auto mail = MailMessageAdvance::Of(document);
      donations += IsDonation(*mail);
      if (!Game() || Game()->CanClaimMail(mail)) mails.push_back(mail);
    }
  if (mails.empty()) return SocialPopUpManager::Instance->Get()->HideLoadingInstant();
  // Sorted once for all groups, because Announce raises restoring mails in the order it gets them.
  std::sort(mails.begin(), mails.end(), [](const auto& a, const auto& b) { return a->CreatedAtLong() < b->CreatedAtLong(); });
  CollectNext(mails, donations);
}

// In groups that are taken whole or not at all: the rest can be claimed later.
void SocialMailManager::CollectNext(std::vector<Shared<MailMessageAdvance>> mails, int donations) {
  // The recursion ends here. The box is read anew, because mails that CanClaimMail refused are
  // still in it.
  if (mails.empty()) {
    SocialAdvanceListener::Guild::OnReceiveHelp->Raise(donations);
    if (MailLayer) MailLayer->ClearAll();
    Box().Caching->Clear();
    FetchFirstPage();
    return GetMailCount();
  }
  // If MaxBatchSize were 3, seven mails would go as 3, 3 and 1.
  const auto next = mails.begin() + static_cast<std::ptrdiff_t>(std::min(mails.size(), FirestoreManager::Batch::MaxBatchSize));
  // The callback needs its own copy, because this call's list is gone by the time the cloud
  // answers.
  const Mails rest(next, mails.end());
  Take({mails.begin(), next}, &SocialMailManager::Announce, Action<bool>([=, this](bool success) {
                                                              if (!success) return SocialPopUpManager::Instance->Get()->HideLoading("Fail!");
                                                              CollectNext(rest, donations);
                                                            }).With(this));
}

// Mails that restore progress set what the player has: each comes alone, the oldest first, and gifts are added after them.
void SocialMailManager::Announce(const std::vector<Shared<MailMessageAdvance>>& mails) {
  // Coin 5, a restoring mail and coin 10 raise the event twice: first for the restoring mail, then
  // with coin 15.
  std::vector<List<SSGiftInfo>> added;
  for (const auto& mail : mails)
    if (ItemMailDonateExtensions::IsRestore(mail->GiftMails))
      SocialAdvanceListener::Mail::OnReceiveMail->Raise(mail->GiftMails);
    else
      added.push_back(mail->GiftMails);
  if (!added.empty()) SocialAdvanceListener::Mail::OnReceiveMail->Raise(MergeGifts(added));
}

// ---------------------------------------------------------------- writing

void SocialMailManager::UpdateInfoToOldMail(const Shared<MailMessageAdvance>& mail, bool isRead) {
  if (!mail) return;
  // Only the first gift decides; a mail without gifts becomes a donation of lives.
  const bool isCoin = mail->HasGifts() && mail->GiftMails.First().nameGift == SSGuildSetting::I()->CoinDonateID;
  const char* type = isCoin ? SocialMailType::DONATE_COIN : SocialMailType::DONATE_LIVE;
  mail->info = New<MailInfo>();
  mail->info->senderName = mail->oldName;
  mail->info->mailType = type;
  mail->info->isRead = isRead;
  const auto mails = SSMailSetting::I();
  if (const auto* look = mails->FindItemMailBox(type)) {
    mail->info->description = look->DefaultDescription;
    mail->info->title = look->DefaultTitle;
    mail->info->content = look->DefaultContent;
  }
  Box().UpdateMail(mail->id, {{"info", mail->info->ToDictionary()}}, [](const FirestoreQueryResult& written) {
    Logger::Log(std::string("Update Old Data and Read!") + (written.Success ? "True" : "False"));
  });
}

void SocialMailManager::SendMailKickMember(const std::string& memberId, const std::string& guildName) {
  const auto settings = SSMailSetting::I();
  const auto* text = settings->FindItemMailBox(SocialMailType::KICK_MEMBER);
  // Without a template or a MailManager nothing is sent, and the caller is not told.
  if (!text || !*MailManager::instance) return;
  const auto mail = New<MailMessageAdvance>();
  mail->uid = memberId;
  mail->info = New<MailInfo>();
  mail->info->senderName = SocialAccountData::UserName();
  mail->info->mailType = text->MailType;
  mail->info->description = text->DefaultDescription;
  mail->info->title = text->DefaultTitle;
  // The guild's name is filled in now, because CustomContent later replaces only the names of
  // sender and reader.
  mail->info->content = ReplaceAll(text->DefaultContent, "{guildName}", guildName);
  // The setting counts days: 7 becomes 604800 seconds.
  Box().Send(mail, settings->DefaultMailExpireTime * Constant::Time::SECOND_PER_DAY);
}

static const ValueMap kLives{{"info.mailType", SocialMailType::DONATE_LIVE}};

void SocialMailManager::ClaimDonateLive(const Action<bool>& callback) {
  Box().Fetch(1, kLives, Action<bool, std::string, ValueMap, Value>([=, this](bool, const std::string&, const ValueMap&, const Value& found) {
                           const auto mails = found.Get<List<Document>>();
                           mails.Empty() ? callback(false) : ClaimMail(MailMessageAdvance::Of(mails.First()), callback, false);
                         }).With(this));
}
void SocialMailManager::GetDonateLive(const Action<bool, int64_t>& callback) {
  // On failure the count is not read, and the caller gets false with 0.
  Box().GetMailCount(kLives, [callback](bool failed, const std::string&, const ValueMap&, const Value& count) {
    callback(!failed, failed ? 0 : count.Get<int64_t>());
  });
}

// One is added to the whole units left: 1 day and 3 hours read as 2 Days, 90 minutes as 2 Hours.
// Five seconds are taken off first, and less than a full minute already shows expireTime.
std::string SocialMailManager::CalculateTimeToDisplay(DateTime EndTime, const std::string& prefixExpireIn, const std::string& expireTime) {
  const TimeSpan left = EndTime - SocialServices::TimeServer::CurrentTime() - TimeSpan::FromSeconds(5);
  if (left.ticks <= 0) return expireTime;
  if (left.Days() >= 1) return prefixExpireIn + ToText(left.Days() + 1) + " Days";
  if (left.Hours() >= 1) return prefixExpireIn + ToText(left.Hours() + 1) + " Hours";
  if (left.Minutes() >= 1) return prefixExpireIn + ToText(left.Minutes() + 1) + " Minutes";
  return expireTime;
}
