#pragma once

#include "engine/time/tween.h"
#include "game/social/chat/chat_team_view.h"
#include "game/social/kit/lists/infinite_scroll_item.h"

class AvatarItem;
class Button;
class FrameItem;
class InfiniteScrollBinderBase;
class Slider;
class Text;

// The rows of the team's chat. A row shows one message after the other, so all of its state comes from the data it is given.
class ItemChatBase : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemChatBase, Component)

 public:
  void Hide() override;
  void UpdateItemData(const Value& data) override;
  virtual void OnHide() {}
  virtual void UpdateUI(const Shared<ItemChatData>& data);
  virtual void OnAnimAppear();
  virtual void OnClickHelp();
  void OnClickShowProfile();

  Ref<InfiniteScrollBinderBase> InfiniteScrollItem();
  Shared<ItemChatData> Data;

 protected:
  const Shared<ChatMessageAdvance>& Message() const { return Data->ChatMessageAdvance; }
  Ref<Node> _canvas;

 private:
  Ref<InfiniteScrollBinderBase> _infiniteScrollItem;
};

// What a teammate wrote.
class ItemTheirChat : public ItemChatBase {
  COMPONENT(ItemTheirChat, ItemChatBase)

 public:
  void UpdateUI(const Shared<ItemChatData>& data) override;
  virtual void SetProfile();
  virtual void UpdateHeight();

 protected:
  void OnFixedUpdate() override;

 private:
  void UpdateTime();

  Ref<Text> _nameUser, _chat, _time;
  float defaultHeight = 110;
  Ref<AvatarItem> _avatarItem;
  Ref<FrameItem> _frameItem;
  float timeCount = 0;
  DateTime timestamp;
};
class ItemMeChat : public ItemTheirChat {
  COMPONENT(ItemMeChat, ItemTheirChat)
};

// Who came, who went.
class ItemNotification : public ItemChatBase {
  COMPONENT(ItemNotification, ItemChatBase)

 public:
  void UpdateUI(const Shared<ItemChatData>& data) override;

 private:
  Ref<Text> text;
};

// Somebody asks for help. The row leaves when enough teammates have helped.
class ItemDonate : public ItemChatBase {
  COMPONENT(ItemDonate, ItemChatBase)

 public:
  virtual std::string DefaultString() const { return ""; }
  virtual int Count() const { return 0; }
  virtual void CustomUI() {}
  virtual void DisableButton();
  virtual void EnableButton();
  virtual void GetGift() { DisableButton(); }

  int MaxDonate() const;
  int CountDonate() const { return Message()->Donors(); }
  void UpdateUI(const Shared<ItemChatData>& data) override;
  void OnHide() override { CheckRemove(); }
  void OnClickHelp() override;
  void AnimationChangeStatusBar(int donate, float time);
  bool IsMe = false;

 private:
  void CheckRemove();

  Ref<Text> _title, _point;
  Ref<Slider> _statusBar;
  Ref<Button> _button;
  Ref<AvatarItem> _avatarItem;
};
class ItemDonateCoin : public ItemDonate {
  COMPONENT(ItemDonateCoin, ItemDonate)

 public:
  std::string DefaultString() const override;
  int Count() const override;
};
class ItemDonateLive : public ItemDonate {
  COMPONENT(ItemDonateLive, ItemDonate)

 public:
  std::string DefaultString() const override;
  int Count() const override;
};

// A teammate bought something, and everybody may take a gift. The feature that gives it restyles the row.
class ItemTeamOffer : public ItemChatBase {
  COMPONENT(ItemTeamOffer, ItemChatBase)

 public:
  void UpdateUI(const Shared<ItemChatData>& data) override;
  void OnClickHelp() override;

  bool IsActiveBtnClaim = false, IsYourMessage = false;
  std::string OfferName;
  Ref<Text> txt_SenderName, txt_Content;

 private:
  std::string YourString, TeammateString;
  Ref<Button> btn_Claim;
};
