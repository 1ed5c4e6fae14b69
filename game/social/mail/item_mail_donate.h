/*
 * Declares the mailbox row and the record it is filled from. The list calls UpdateItemData, which
 * leads to the virtual UpdateUI, so a derived row can change its drawing there.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/social/kit/infinite_scroll_item.h"
#include "game/social/mail/mail_message.h"

// A mail's row in the mailbox. Its entries come as Shared<ItemMailData>.
class ItemMailDonate : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemMailDonate, Component)

 public:
  struct ItemMailData {
    Shared<MailMessageAdvance> MailData;
    // Both get the row itself, from which a handler reaches Mail() and Data().
    Action<Ref<ItemMailDonate>> OnClickToCollect, OnClickToReadMail;
  };
  const Shared<ItemMailData>& Data() const { return data; }
  // Null before the first UpdateUI as well as for an entry without a mail.
  Shared<MailMessageAdvance> Mail() const { return data ? data->MailData : nullptr; }

  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& next) override { UpdateUI(next); }
  virtual void UpdateUI(const Value& next);
  virtual void OnClick();             // "Claim"
  virtual void OnClickToReadMail();   // anywhere else

 private:
  Ref<Image> icon, iconGround, imgIsRead;
  Ref<Text> title, shortDetail, expireIn;
  Ref<Node> panelCollect;
  std::string DefaultExpireTime = "Expire Soon", prefixExpireIn = "Expire in: ";
  Shared<ItemMailData> data;
};
class MyItemMailDonate : public ItemMailDonate {
  COMPONENT(MyItemMailDonate, ItemMailDonate)
};
