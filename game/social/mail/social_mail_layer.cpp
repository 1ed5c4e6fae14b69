/*
 * Runs the mailbox screen. Show resets the list and the paging state, mails come in through
 * OnReloadMail, and scrolling towards the end asks for the page after LastData. CheckPanel picks
 * what the player sees from hasData, the number of rows and whether there is a team, so it is
 * called after changes to these. A successful claim takes the mail's row away, clears the cache
 * and brings the unread count and panels up to date.
 */
#include "game/social/mail/social_mail_layer.h"

#include "engine/device/device.h"
#include "engine/ui/tweens.h"
#include "game/app/screen_cover.h"
#include "game/home/home_bottom_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/social_pop_up_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/mail/social_mail_manager.h"
#include "game/social/mail/ss_mail_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(SocialMailLayer, FIELDS(canvas, background, panel, giftPanel, noGiftPanel, joinPanel, loadingPanel, noInternetPanel, loadingMore,
                                 infiniteScroll, socialPopupMailContent) OPERATIONS(OnClickRequest, OnClickJoin, OnClickCollectAll))

using Click = Action<Ref<ItemMailDonate>>;

static MailManager& Box() { return *MailManager::instance->Get(); }

// ---------------------------------------------------------------- opening

void SocialMailLayer::Show() {
  canvas->SetEnabled(true);
  // The cover's action closes the reader while it is open, and the mailbox itself otherwise.
  ScreenCover::Show(this, Action<>([this] { socialPopupMailContent->IsShow() ? socialPopupMailContent->OnClickClose() : Hide(); }).With(this));
  // Once per layer: a second pass would subscribe the scroll handler again, and it would run twice
  // for each movement.
  if (!std::exchange(_IsInit, true)) {
    infiniteScroll->Init({SSMailSetting::I()->GetItemTemplate(MailItemType::USER_DONATE)});
    infiniteScroll->onValueChanged.Add(this, &SocialMailLayer::OnChangeValueScrollRect);
  }
  CustomView::Show();
  // With hasData false, CheckPanel below shows the loading panel and hides the other three until
  // mails arrive.
  hasData = hasPoppedUp = false;
  ClearAll();
  CheckPanel();
  CheckInternetConnection();
  background->SetActive(true);
  panel->SetActive(true);
  tween::Of(panel).Kill();
  panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  tween::Scale(panel, 1, 0.1f);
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

// Can run before the first Show, when the list isn't set up yet, so the rows are cleared only
// after Init. The paging state is reset either way.
void SocialMailLayer::ClearAll() {
  if (_IsInit) infiniteScroll->DeactiveAllItem();
  LastData = {};
  isLoading = stopLoadMore = false;
}

void SocialMailLayer::OnDeleteAccount() {
  // There is nothing left to wait for, so an open mailbox goes to one of its empty panels instead
  // of the loading one.
  hasData = true;
  ClearAll();
  CheckPanel();
}

void SocialMailLayer::OnFixedUpdate() {
  // Each step adds 0.02, so the connection is checked about every 100 steps. While the mailbox is
  // hidden the sum is not even advanced.
  if (!IsShow || (currentTime += 0.02f) < 2) return;
  currentTime = 0;
  CheckInternetConnection();
}
void SocialMailLayer::CheckInternetConnection() { noInternetPanel->SetActive(!Device::IsConnected()); }

// ---------------------------------------------------------------- what is there

void SocialMailLayer::CheckPanel() {
  if (!IsShow) return;
  const bool hasMails = ListMailCount() > 0;
  loadingPanel->SetActive(!hasData);
  giftPanel->SetActive(hasData && hasMails);
  noGiftPanel->SetActive(hasData && !hasMails && SocialAccountData::HasGuild());
  joinPanel->SetActive(hasData && !hasMails && !SocialAccountData::HasGuild());
}

void SocialMailLayer::OnReloadMail(const Mails& mails, bool skipLoadMore) {
  // A page that arrives after loading was stopped is dropped, while the newest mails are still
  // taken.
  if (IsShow && (skipLoadMore || !stopLoadMore)) {
    hasData = hasData || !skipLoadMore;   // the newest alone doesn't tell what else there is
    RefreshGiftPanel(mails);
    // An empty batch of the newest means that no mail is left, so old rows go too.
    if (mails.Empty() && skipLoadMore) infiniteScroll->DeactiveAllItem();
    // Has to follow RefreshGiftPanel, which turns the gift panel on whatever the list holds.
    CheckPanel();
    if (hasData) PopUpRows();
  }
  // Outside the condition, so that a dropped batch also ends the loading state; otherwise
  // isLoading would block further pages.
  SetStatusLoadingCanvas(false);
}

void SocialMailLayer::RefreshGiftPanel(const Mails& mails) {
  giftPanel->SetActive(true);   // its rows find their places only while it shows
  // A mail can come both among the newest and in a page; one that has a row already is passed
  // over.
  for (const auto& mail : mails)
    if (IndexOf(mail->id) < 0) infiniteScroll->AddItemData(New<ItemMailDonate::ItemMailData>(mail, Click(this, &SocialMailLayer::OnClickUse), Click(this, &SocialMailLayer::ReadMail)));
}

int SocialMailLayer::IndexOf(const std::string& id) const {
  const auto& rows = infiniteScroll->ListItemElement();
  const auto found = std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return row.Data.template Get<Entry>()->MailData->id == id; });
  return found == rows.end() ? -1 : static_cast<int>(found - rows.begin());
}

void SocialMailLayer::PopUpRows() {
  // The rows pop up once per opening, as Show resets the flag; later pages just appear.
  if (!std::exchange(hasPoppedUp, true)) infiniteScroll->PopUpViews();
}

void SocialMailLayer::SetMailsCount(int count) {
  MailsCount = count;
  SocialAdvanceListener::Mail::OnGetMailCount->Raise(count);
}

// ---------------------------------------------------------------- more of it

void SocialMailLayer::OnChangeValueScrollRect(Vec2 position) {
  // The exchange must stay last. It marks a load as begun, and if an earlier test then returned,
  // nothing would be fetched and nothing would clear the mark. When a load is already running, it
  // returns true and stops a second one.
  if (stopLoadMore || position.y > 0.1f || ListMailCount() == 0 || std::exchange(isLoading, true)) return;
  LoadMore();
}
void SocialMailLayer::LoadMore() {
  loadingMore->SetActive(true);
  Box().Fetch(SSMailSetting::I()->LimitListen, LastData);
}
void SocialMailLayer::CheckStopLoadMore() {
  if (ListMailCount() == 0) return;
  SetStatusLoadingCanvas(false);
  stopLoadMore = true;
}
void SocialMailLayer::SetStatusLoadingCanvas(bool active) {
  isLoading = active;
  if (!active) loadingMore->SetActive(false);
}

// ---------------------------------------------------------------- what the player does

void SocialMailLayer::ReadMail(Ref<ItemMailDonate> row) {
  socialPopupMailContent->OnEnter({row->Mail(), row, {this, &SocialMailLayer::OnClickUseOnPopup}});
  // Set after OnEnter, so that the reader still sees whether the mail was unread. The row is then
  // redrawn from the changed mail.
  row->Mail()->info->isRead = true;
  row->UpdateUI(row->Data());
}

void SocialMailLayer::Claim(const Ref<ItemMailDonate>& row, bool isDelete) {
  const auto mail = row->Mail();
  // The set holds the ids of claims still waiting for an answer, whether they began at the row or
  // in the reader.
  if (!mail || claiming.contains(mail->id)) return;
  claiming.insert(mail->id);
  const bool wasRead = mail->info->isRead;
  SocialMailManager::Instance->Get()->ClaimMail(mail, Action<bool>([=, this](bool success) {
                                                        // Released before success is looked at, so that a
                                                        // failed claim can be tried again.
                                                        claiming.erase(mail->id);
                                                        if (!success) return;
                                                        // Looked up by id only now, because rows may have
                                                        // moved while the answer was on its way.
                                                        infiniteScroll->RemoveItemByIndex(IndexOf(mail->id));
                                                        Box().Caching->Clear();
                                                        // A mail that was read before the claim leaves the
                                                        // unread count as it is.
                                                        if (!wasRead) DecreaseMailCount();
                                                        // Taking the last row away has to replace the list
                                                        // with an empty panel.
                                                        CheckPanel();
                                                      }).With(this),
                                                isDelete);
}

void SocialMailLayer::OnClickCollectAll() {
  SocialPopUpManager::Instance->Get()->ShowLoading("Loading...", 35);
  Box().FetchAll();
}
void SocialMailLayer::OnClickRequest() {
  // The team screen is opened first and its tab chosen after. Without a manager or a layer the tab
  // is left alone.
  OnClickJoin();
  if (const auto teams = SocialGuildManager::I(); teams && teams->Layer()) teams->Layer()->SetDefaultTab();
}
void SocialMailLayer::OnClickJoin() {
  Hide();
  if (const auto bar = HomeBottomManager::Instance()) bar->OpenGuild();
}
