#pragma once

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/social/kit/lists/infinite_scroll_item.h"
#include "game/social/mail/mail_message.h"

// A mail's row in the mailbox. Its entries come as Shared<ItemMailData>.
class ItemMailDonate : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemMailDonate, Component)

 public:
  struct ItemMailData {
    Shared<MailMessageAdvance> MailData;
    Action<Ref<ItemMailDonate>> OnClickToCollect, OnClickToReadMail;
  };
  const Shared<ItemMailData>& Data() const { return data; }
  Shared<MailMessageAdvance> Mail() const { return data ? data->MailData : nullptr; }

  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& next) override;
  virtual void UpdateUI(const Value& next);
  virtual void SetDefaultOldVersion(const std::string& nameGift);   // of a mail that tells no more than its gift
  virtual void SetTextReward();
  virtual void UpdateUICollect();
  virtual void SetRead();
  virtual void SetUnRead();
  virtual void OnClick();             // "Claim"
  virtual void OnClickToReadMail();   // anywhere else

  Ref<Text> title, shortDetail, expireIn;
  Ref<Text> txtReward, txtSubReward;   // a line of gifts, where the game shows no pictures of them; or none
  std::string DefaultExpireTime = "Expire Soon";

 private:
  void ShowTime();
  void Mark(const Shared<Sprite>& sprite);

  Ref<Image> icon, iconGround, imgIsRead;
  Ref<Node> panelCollect, panelExpire;
  Shared<ItemMailData> data;
};
class MyItemMailDonate : public ItemMailDonate {
  COMPONENT(MyItemMailDonate, ItemMailDonate)
};
