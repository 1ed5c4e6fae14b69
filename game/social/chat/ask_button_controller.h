/*
 * Declares the shared behaviour of the help buttons and two variants that differ only in how long
 * they lock and what they ask for.
 */
#pragma once

#include "engine/scene/component.h"

class NoticeGuild;
class Text;

// Asks the team for help, and counts down until the player may ask again.
class AskButtonController : public Component {
  COMPONENT(AskButtonController, Component)

 public:
  virtual int TimeDelayDonate() const { return 0; }   // hours
  virtual std::string TypeDonate() const { return ""; }
  virtual void OnAsk();
  void OnClickDisable();
  void CheckStatus();
  void SetActiveButton(bool isActive);
  void StartTimer();
  void ResetDonate();

 protected:
  void OnEnable() override;
  void OnFixedUpdate() override;

 private:
  void ShowTime();

  Ref<Node> activePanel, disabledPanel;
  Ref<Text> txtTimer;
  Ref<NoticeGuild> notice;
  // Names the stored deadline; two buttons with the same key would share one wait.
  std::string _keyTimer;
  // True raises NoticeAction on a click while locked, in place of showing notice.
  bool customNotice = false;
  Event<> NoticeAction;

  // Seconds gathered since the last check; back to 0 on reaching 1.
  float _currentTime = 0;
  // A copy of the stored deadline, to be read again whenever the timer is set.
  DateTime _nextTime;
  bool isAsking = false;   // the request is on its way
};

class AskCoinButtonController : public AskButtonController {
  COMPONENT(AskCoinButtonController, AskButtonController)

 public:
  int TimeDelayDonate() const override;
  std::string TypeDonate() const override;
};
class AskLiveButtonController : public AskButtonController {
  COMPONENT(AskLiveButtonController, AskButtonController)

 public:
  int TimeDelayDonate() const override;
  std::string TypeDonate() const override;
};
