#pragma once

#include "game/social/kit/custom_view.h"
#include "game/social/kit/infinite_scroll_rect.h"
#include "game/social/mail/item_mail_donate.h"
#include "game/social/mail/social_popup_mail_content.h"

// The mailbox as players see it: its mails, or what to do where there are none.
class SocialMailLayer : public CustomView {
  COMPONENT(SocialMailLayer, CustomView)

 public:
  void Show() override;
  void Hide() override;
  void ClearAll();
  void OnDeleteAccount();

  // ---- from the manager
  virtual void OnReloadMail(const std::vector<Shared<MailMessageAdvance>>& mails, bool skipLoadMore);   // true: the newest came; false: a page
  void CheckStopLoadMore();                                                                             // there is nothing behind the last page
  void SetMailsCount(int count);
  void DecreaseMailCount() { SetMailsCount(MailsCount - 1); }
  Document LastData;   // the last mail of the last page

  // ---- from rows, the reader and buttons
  virtual void ReadMail(Ref<ItemMailDonate> row);
  virtual void OnClickUse(Ref<ItemMailDonate> row) { Claim(row, false); }
  virtual void OnClickUseOnPopup(Ref<ItemMailDonate> row, bool isDelete) { Claim(row, isDelete); }
  virtual void OnClickRequest();
  virtual void OnClickJoin();
  virtual void OnClickCollectAll();
  int ListMailCount() const { return infiniteScroll->ListItemElementCount(); }

 protected:
  void OnFixedUpdate() override;

 private:
  void CheckInternetConnection();
  void ShowPanels();
  void OnChangeValueScrollRect(Vec2 position);
  void LoadMore();
  void SetStatusLoadingCanvas(bool active);
  void Claim(const Ref<ItemMailDonate>& row, bool isDelete);
  void Remove(const std::string& id);

  Ref<Canvas> canvas;
  Ref<Node> background, panel, giftPanel, noGiftPanel, joinPanel, loadingPanel, noInternetPanel, loadingMore;
  Ref<InfiniteScrollRect> infiniteScroll;
  Ref<SocialPopupMailContent> socialPopupMailContent;

  std::set<std::string> claiming;   // a second tap is not another claim
  bool hasData = false, _IsInit = false, isLoading = false, stopLoadMore = false;
  int MailsCount = 0;
  float currentTime = 0;
};
