/*
 * Runs the mailbox screen: opening and closing, choosing the panel, loading further pages, and
 * reading and claiming mails. Show empties the list and waits; OnReloadMail then brings mails,
 * CheckPanelReload adds the rows that are new, and CheckPanel picks what is visible. Scrolling
 * asks MailManager for the page behind LastData, with isLoading and stopLoadMore holding back
 * further requests. Mails being claimed are kept in claiming, so they can't be opened or claimed
 * again meanwhile.
 */
#include "game/social/mail/mailbox/social_mail_layer.h"

#include "engine/device/device.h"
#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/online/social_settings.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(SocialMailLayer, FIELDS(canvas, background, panel, giftPanel, noGiftPanel, joinPanel, loadingPanel, noInternetPanel, loadingMore,
                                 infiniteScroll, socialPopupMailContent) OPERATIONS(OnClickRequest, OnClickJoin, OnClickCollectAll))

using Click = Action<Ref<ItemMailDonate>>;

// MailManager sets its instance in OnCreate, so it has to exist before this is called.
static MailManager& Box() { return *MailManager::instance->Get(); }

// ---------------------------------------------------------------- opening

void SocialMailLayer::Show() {
  canvas->SetEnabled(true);
  ScreenCover::Show(this, Action<>([this] { GoBack(); }).With(this));
  // The list is set up at the first opening only; doing it again would add the scroll listener
  // twice.
  if (!std::exchange(_IsInit, true)) {
    infiniteScroll->Init({SSMailSetting::I()->GetItemTemplate(MailItemType::USER_DONATE)});
    infiniteScroll->onValueChanged.Add(this, &SocialMailLayer::OnChangeValueScrollRect);
  }
  CustomView::Show();
  Data = nullptr;
  // Until a page has come, CheckPanel shows the loading panel and not the one for an empty
  // mailbox.
  hasPage = hasPoppedUp = false;
  ClearAll();
  CheckPanel();
  CheckInternetConnection();
  background->SetActive(true);
  panel->SetActive(true);
  // A tween still running from a quick close and reopen would pull at the same scale.
  tween::Of(panel).Kill();
  panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  tween::Scale(panel, 1, 0.1f);
}

// Back closes one thing at a time from the top: a popup, then the opened mail, then the mailbox.
void SocialMailLayer::GoBack() {
  const auto screens = StateManager::I();
  if (const auto popup = screens ? screens->TopPopup() : nullptr) return popup->OnKeyBack();   // it lies over the mailbox
  socialPopupMailContent->IsShow() ? socialPopupMailContent->OnClickClose() : Hide();
}

void SocialMailLayer::Hide() {
  CustomView::Hide();
  ScreenCover::Hide(this);
  socialPopupMailContent->OnExit();
  background->SetActive(false);
  panel->SetActive(false);
  ClearAll();
  canvas->SetEnabled(false);
}

void SocialMailLayer::ClearAll() {
  if (_IsInit) ClearItem();
  RefreshPagination();
}
void SocialMailLayer::RefreshPagination() {
  // An empty document makes the next Fetch start with the newest mail again.
  LastData = {};
  isLoading = stopLoadMore = false;
}

void SocialMailLayer::OnDeleteAccount() {
  Data = nullptr;
  // No page is awaited any more, so the panel for an empty mailbox shows and not the loading one.
  hasPage = true;
  ClearAll();
  CheckPanel();
}

void SocialMailLayer::OnFixedUpdate() {
  // Each call adds 0.02, so about 100 calls lie between two checks. The count stands still while
  // the mailbox is hidden.
  if (!IsShow || (currentTime += 0.02f) < 2) return;
  currentTime = 0;
  CheckInternetConnection();
}
void SocialMailLayer::CheckInternetConnection() { noInternetPanel->SetActive(!Device::IsConnected()); }

// ---------------------------------------------------------------- what is there

// The newest mail alone, which comes by itself, doesn't tell what else there is.
void SocialMailLayer::CheckPanel() {
  if (!IsShow) return;
  const bool hasMails = ListMailCount() > 0;
  // Just one of the four panels shows. Without a page it is loading; with one it is the gifts if
  // there are rows, and otherwise the empty panel for members of a guild or the invitation to join
  // for the rest.
  loadingPanel->SetActive(!hasPage);
  giftPanel->SetActive(hasPage && hasMails);
  giftPanel->Find("Room")->SetActive(ListMailCount() < 3);
  noGiftPanel->SetActive(hasPage && !hasMails && SocialAccountData::HasGuild());
  joinPanel->SetActive(hasPage && !hasMails && !SocialAccountData::HasGuild());
  joinPanel->Find("Go")->SetActive(SSSetting::IsUnlockGuild());   // nobody joins before
}

void SocialMailLayer::OnReloadMail(const Shared<MailViewData>& data, bool skipLoadMore) {
  Data = data;
  // Data that comes with skipLoadMore doesn't count as a page, so by itself it doesn't end the
  // loading panel.
  if (IsShow && !skipLoadMore) hasPage = true;
  if (skipLoadMore && (!data || data->listMailMessageAdvance.Empty())) ClearAll();
  // Data with skipLoadMore is still drawn after paging has stopped; a page no longer is.
  if (skipLoadMore || !stopLoadMore) CheckPanelReload();
  SetStatusLoadingCanvas(false);
}

void SocialMailLayer::CheckPanelReload() {
  if (!IsShow) return;
  Data ? RefreshGiftPanel() : ClearAll();
  CheckPanel();
  // The exchange runs only once a page is there, so the rows pop up once per opening and not for
  // mails that came before it.
  if (hasPage && !std::exchange(hasPoppedUp, true)) infiniteScroll->PopUpViews();
}

void SocialMailLayer::RefreshGiftPanel() {
  giftPanel->SetActive(true);   // its rows find their places only while it shows
  // Mails may come twice, as the newest and again within a page, so those whose id already has a
  // row are passed over. Existing rows are neither changed nor removed here.
  for (const auto& mail : Data->listMailMessageAdvance)
    if (!Find(mail->id))
      AddItem(New<ItemMailDonate::ItemMailData>(mail, Click(this, &SocialMailLayer::OnClickUse), Click(this, &SocialMailLayer::ReadMail)));
}

SocialMailLayer::Entry SocialMailLayer::Find(const std::string& id) const {
  for (const auto& row : infiniteScroll->ListItemElement())
    if (const Entry entry = row.Data.Get<Entry>(); entry->MailData->id == id) return entry;
  return nullptr;
}

void SocialMailLayer::SetMailsCount(int count) {
  MailsCount = count;
  SocialAdvanceListener::Mail::OnGetMailCount->Raise(count);
}

// ---------------------------------------------------------------- more of it

void SocialMailLayer::OnChangeValueScrollRect(Vec2 position) {
  // The exchange has to stay last: it marks loading as begun, and if a later test then returned,
  // no page would ever be asked for again.
  if (stopLoadMore || position.y > 0.1f || ListMailCount() == 0 || std::exchange(isLoading, true)) return;
  LoadMore();
}
void SocialMailLayer::LoadMore() {
  loadingMore->SetActive(true);
  Box().Fetch(SSMailSetting::I()->LimitListen, LastData);
}
// Tries again every two seconds until the device is connected. Hiding the mailbox ends the chain.
void SocialMailLayer::AskAgain() {
  Later(2, Action<>([this] {
          if (IsShow) Device::IsConnected() ? LoadMore() : AskAgain();
        }));
}
// While there are no rows, paging stays open.
void SocialMailLayer::CheckStopLoadMore() {
  if (ListMailCount() > 0) StopLoadMore();
}
void SocialMailLayer::StopLoadMore() {
  SocialServices::Logger::Log("Stop Load More!");
  SetStatusLoadingCanvas(false);
  stopLoadMore = true;
}
// Passing true only blocks further requests; the sign for loading is shown by LoadMore itself.
void SocialMailLayer::SetStatusLoadingCanvas(bool active) {
  isLoading = active;
  if (!active) loadingMore->SetActive(false);
}

// ---------------------------------------------------------------- what the player does

void SocialMailLayer::ReadMail(Ref<ItemMailDonate> row) {
  const auto mail = row->Mail();
  if (!mail || claiming.contains(mail->id)) return;
  // The popup gets the mail before it is marked, so on entering it can still see that the mail was
  // unread.
  socialPopupMailContent->OnEnter({mail, {this, &SocialMailLayer::OnClickUseOnPopup}});
  mail->info->isRead = true;
  // The entry replaces itself: it shares the mail that was just changed, and this only makes the
  // row draw it anew.
  UpdateItem(row->Data(), row->Data());
}

void SocialMailLayer::Claim(const Shared<MailMessageAdvance>& mail, bool isDelete) {
  if (!mail || claiming.contains(mail->id)) return;
  // Entered before the request goes out, so a second tap can't claim the same gifts while the
  // answer is pending.
  claiming.insert(mail->id);
  // Noted now, because the mail is shared and may be marked as read before the answer comes.
  const bool wasRead = mail->info->isRead;
  SocialMailManager::Instance->Get()->ClaimMail(mail, Action<bool>([=, this](bool success) {
                                                        // Released on failure too, so the player can try
                                                        // again.
                                                        claiming.erase(mail->id);
                                                        if (!success) return;
                                                        RemoveItem(Find(mail->id));
                                                        // Saved pages still hold the claimed mail and would
                                                        // bring it back at the next opening.
                                                        Box().Caching->Clear();
                                                        // The number drops at once for a mail that was
                                                        // unread; the count asked for below then brings the
                                                        // server's own.
                                                        if (!wasRead) DecreaseMailCount();
                                                        SocialMailManager::Instance->Get()->GetMailCount();   // a slower answer may be older
                                                        CheckPanel();
                                                      }).With(this),
                                                isDelete);
}

void SocialMailLayer::OnClickCollectAll() {
  SocialPopUpManager::Instance->Get()->ShowLoading("Loading...", 35);
  // The mails don't come back here; they go to the listeners of OnFetchedAll.
  Box().FetchAll();
}
void SocialMailLayer::OnClickRequest() {
  OnClickJoin();
  // The tab is chosen after the guild screen was told to open, and left alone if there is no
  // layer.
  if (const auto teams = SocialGuildManager::I(); teams && teams->Layer()) teams->Layer()->SetDefaultTab();
}
void SocialMailLayer::OnClickJoin() {
  Hide();
  SocialAdvanceListener::Guild::OnOpen->Raise();
}
