#pragma once

#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/widgets/custom_view.h"
#include "game/social/mail/mailbox/item_mail_donate.h"
#include "game/social/mail/mailbox/social_popup_mail_content.h"

// The mailbox as players see it: its mails, or what to do where there are none.
class SocialMailLayer : public CustomView {
  COMPONENT(SocialMailLayer, CustomView)

 public:
  struct MailViewData {   // what came last
    List<Shared<MailMessageAdvance>> listMailMessageAdvance;
  };
  using Entry = Shared<ItemMailDonate::ItemMailData>;

  void Show() override;
  void Hide() override;
  void ClearAll();
  void ClearItem() { infiniteScroll->DeactiveAllItem(); }
  void RefreshPagination();
  void OnDeleteAccount();

  // ---- from the manager
  virtual void OnReloadMail(const Shared<MailViewData>& data, bool skipLoadMore);   // true: the newest came; false: a page
  void LoadMore();
  void AskAgain();            // a page has failed
  void CheckStopLoadMore();   // there is nothing behind the last page
  void StopLoadMore();
  void SetMailsCount(int count);
  int UnreadCount() const { return MailsCount; }
  void DecreaseMailCount() { SetMailsCount(MailsCount - 1); }
  Document LastData;   // the last mail of the last page

  // ---- from rows, the reader and buttons
  virtual void ReadMail(Ref<ItemMailDonate> row);
  virtual void OnClickUse(Ref<ItemMailDonate> row) { Claim(row->Mail(), false); }
  virtual void OnClickUseOnPopup(Shared<MailMessageAdvance> mail, bool isDelete) { Claim(mail, isDelete); }   // its row may show another one by now
  virtual void OnClickRequest();                                                                              // the team's chat
  virtual void OnClickJoin();
  virtual void OnClickCollectAll();

  // ---- the list
  void AddItem(const Entry& data) { infiniteScroll->AddItemData(data); }
  void UpdateItem(const Entry& oldData, const Entry& newData) { infiniteScroll->UpdateItemData(infiniteScroll->GetIndexByData(oldData), newData); }
  void RemoveItem(const Entry& data) { infiniteScroll->RemoveItemByData(data); }
  int ListMailCount() const { return infiniteScroll->ListItemElementCount(); }

 protected:
  void OnFixedUpdate() override;

 private:
  virtual void CheckInternetConnection();
  virtual void RefreshGiftPanel();
  virtual void CheckPanelReload();   // with what has come
  virtual void CheckPanel();
  void OnChangeValueScrollRect(Vec2 position);
  void GoBack();
  void SetStatusLoadingCanvas(bool active);
  void Claim(const Shared<MailMessageAdvance>& mail, bool isDelete);
  Entry Find(const std::string& id) const;   // none: it has no row

  Ref<Canvas> canvas;
  Ref<Node> background, panel, giftPanel, noGiftPanel, joinPanel, loadingPanel, noInternetPanel, loadingMore;
  Ref<InfiniteScrollRect> infiniteScroll;
  Ref<SocialPopupMailContent> socialPopupMailContent;

  std::set<std::string> claiming;   // a second tap is not another claim
  Shared<MailViewData> Data;
  bool hasPage = false, hasPoppedUp = false, _IsInit = false, isLoading = false, stopLoadMore = false;
  int MailsCount = 0;
  float currentTime = 0;
};
