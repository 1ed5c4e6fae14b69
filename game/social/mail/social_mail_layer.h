#pragma once

#include "game/social/kit/custom_view.h"
#include "game/social/kit/infinite_scroll_rect.h"
#include "game/social/mail/item_mail_donate.h"
#include "game/social/mail/social_popup_mail_content.h"

// The mailbox as players see it: its mails, or what to do where there are none.
class SocialMailLayer : public CustomView {
  COMPONENT(SocialMailLayer, CustomView)

 public:
  using Mails = List<Shared<MailMessageAdvance>>;
  using Entry = Shared<ItemMailDonate::ItemMailData>;

  void Show() override;
  void Hide() override;
  void ClearAll();
  void OnDeleteAccount();

  // ---- from the manager
  virtual void OnReloadMail(const Mails& mails, bool skipLoadMore);   // true: the newest came; false: a page
  void CheckStopLoadMore();                                           // there is nothing behind the last page
  void SetMailsCount(int count);
  void DecreaseMailCount() { SetMailsCount(MailsCount - 1); }
  Document LastData;   // the last mail of the last page

  // ---- from rows, the reader and buttons
  virtual void ReadMail(Ref<ItemMailDonate> row);
  virtual void OnClickUse(Ref<ItemMailDonate> row) { Claim(row, false); }
  virtual void OnClickUseOnPopup(Ref<ItemMailDonate> row, bool isDelete) { Claim(row, isDelete); }
  virtual void OnClickRequest();   // the team's chat
  virtual void OnClickJoin();
  virtual void OnClickCollectAll();
  int ListMailCount() const { return infiniteScroll->ListItemElementCount(); }

 protected:
  void OnFixedUpdate() override;

 private:
  virtual void CheckInternetConnection();
  virtual void RefreshGiftPanel(const Mails& mails);
  virtual void CheckPanel();
  void OnChangeValueScrollRect(Vec2 position);
  void LoadMore();
  void SetStatusLoadingCanvas(bool active);
  void Claim(const Ref<ItemMailDonate>& row, bool isDelete);
  int IndexOf(const std::string& id) const;   // -1: it has no row
  void PopUpRows();

  Ref<Canvas> canvas;
  Ref<Node> background, panel, giftPanel, noGiftPanel, joinPanel, loadingPanel, noInternetPanel, loadingMore;
  Ref<InfiniteScrollRect> infiniteScroll;
  Ref<SocialPopupMailContent> socialPopupMailContent;

  std::set<std::string> claiming;   // a second tap is not another claim
  bool hasData = false, hasPoppedUp = false, _IsInit = false, isLoading = false, stopLoadMore = false;
  int MailsCount = 0;
  float currentTime = 0;
};
