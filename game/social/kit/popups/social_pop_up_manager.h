#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/core/singletons.h"

ENUM(SocialPopUpType, None_, DeleteAccount, SetUpProfile, LoginFailedFB, LoginFailedApple, NewAccountFB, NewAccountApple, SwitchAccount, GuildInfor,
     Notice, SubView, SendMailPopup, SelectBadge, ToolTip, UserProfile, EditProfile, LoginFailedGoogle, NewAccountGoogle)

// The base of all popups of accounts, profiles and teams.
class SocialPopUp : public Component {
  COMPONENT(SocialPopUp, Component)

 public:
  virtual SocialPopUpType PopUpType() const { return SocialPopUpType::None_; }
  virtual void Init() {}   // once
  virtual void SetUp(const Value& data, Action<Value> yes, Action<> no);
  virtual void ReceiveData(const Value& /*data*/) {}
  virtual void OnEnter();
  virtual void OnExit();
  virtual void OnClickClose();
  virtual void OnClickYes();   // it stays open
  virtual void OnKeyBack() { OnClickClose(); }

  bool IsShow = false;

 protected:
  Ref<Node> Panel;
  float DurationIn = 0.2f, BGAlpha = 0.9f;
  Action<Value> actionYes;
  Action<> actionNo;
};

// Something is waited for. It goes by itself when its time is over.
class SocialLoading : public Component {
  COMPONENT(SocialLoading, Component)

 public:
  void Show(const std::string& msg, float TimeRemain);
  void Hide(const std::string& msg, float timeDelay);   // after so long, in which `msg` can be read
  void HideInstant();

 protected:
  void OnStart() override;
  void OnFixedUpdate() override;

 private:
  Ref<Node> panel;
  Ref<Text> txtInfor;
  float timeRemain = 0;
  bool isLeaving = false;   // it fades
};

// Shows the popups of accounts, profiles and teams, each made once from its template, and dims what lies below the top one.
class SocialPopUpManager : public Component {
  COMPONENT(SocialPopUpManager, Component)

 public:
  inline static Static<Ref<SocialPopUpManager>> Instance;   // none outside of the main scene

  void ShowPopUp(SocialPopUpType type, const Value& data = nullptr, Action<Value> actionYes = nullptr, Action<> actionNo = nullptr);
  void HidePopUp(SocialPopUpType type);
  void HideAllPopUp();
  static bool IsPopUpShowing(SocialPopUpType type);
  bool IsAnyPopUpShowing() const;
  bool HasPopup(SocialPopUpType type) const { return static_cast<bool>(Find(listPopUp, type)); }
  bool AddPopup(Ref<SocialPopUp> popup);

  void SetBackground(float alpha, bool active);
  void SetAlphaBG(float alpha) { background->SetAlpha(alpha); }
  void SetSiblingBG();
  void SetRaycastBG(bool raycast) { background->SetTakesTouches(raycast); }
  void ShowCanvas();
  void HideCanvas();

  void OnKeyBack();   // the top one hears it
  void ShowLoading(const std::string& msg = "Loading...", float TimeRemain = 35);
  void HideLoading(const std::string& msg = "", float timeDelay = 1);
  void HideLoadingInstant();

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  using PopUps = std::vector<Ref<SocialPopUp>>;
  static Ref<SocialPopUp> Find(const PopUps& popups, SocialPopUpType type);

  Ref<Canvas> canvas;
  Ref<Image> background;
  Ref<Node> PopUpParent;
  Ref<SocialLoading> loading;
  bool usingLoading = true;
  PopUps listPopUp;   // templates
  PopUps listPopUpSpawn;
};

// One message.
class SocialPopUpNotice : public SocialPopUp {
  COMPONENT(SocialPopUpNotice, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::Notice; }
  void ReceiveData(const Value& data) override;
  std::string Message;

 private:
  Ref<Text> txtDetail;
};
