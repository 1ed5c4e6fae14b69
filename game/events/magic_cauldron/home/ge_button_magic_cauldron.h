#pragma once

#include "engine/time/tween.h"
#include "game/events/game_event.h"

class Animator;
class Image;
class Text;

namespace KVTGameEvent::MagicCauldron {

// The cauldron as a scheduled event, and what its button at home shows: how long it lasts, its picture, and a dot while there are elixirs.
class GEButtonMagicCauldron : public GameEvent {
  COMPONENT(GEButtonMagicCauldron, GameEvent)

 public:
  const GameEventInfo& GameEventType() const override { return GameEventConstant::MAGIC_CAULDRON; }
  void FetchConfig() override;
  void SetData(const std::string& data) override;
  std::string GetData() const override;
  void EnterHome(int inHomeCount) override;
  void RefreshInHomeButton() override;
  bool IsEnableInHomeUI() const override;
  bool CheckAutoShow(int inHomeCount) override;
  void CompleteLevel(const ValueMap& parameters) override;

  void BeginCountDownTime(std::optional<TimeSpan> left);
  void EndOfEvent();
  void CheckEnableNotification(int elixirs);
  void RefreshIcon(const Shared<Sprite>& sprite);
  void OnButtonStateChange(bool enabled);   // it shows at home, or not
  void ButtonOnClick() { OnClick.Raise(true); }
  const Ref<Node>& Rect() const { return _rect; }

  Signal<bool> OnClick;   // whether those who don't know it yet get to know it first

 private:
  Ref<Node> _objNotification, _rect;
  Ref<Text> _txtTime;
  Ref<Image> _img;
  Ref<Animator> btnAnimCtrl;
  RoutineHandle _routine;
  Tween animTweener;
};

// What the event's button does when the event is locked or open. "levelToShow": an int.
struct IButtonMagicCauldron {
  virtual ~IButtonMagicCauldron() = default;
  virtual void OnLock(const ValueMap& data) = 0;
  virtual void OnUnlock(const ValueMap& data) = 0;
};

}   // namespace KVTGameEvent::MagicCauldron
