#pragma once

#include "engine/scene/component.h"
#include "game/player/booster_type.h"

class GButton;
class Image;
class Text;

// The button of one booster, wherever it stands: locked, taught, owned or sold
// out.
class BaseBoosterButton : public Component {
  COMPONENT(BaseBoosterButton, Component)

 public:
  enum State { Locked = 1, Tutorial, HasBooster, OutOfBooster, UnlimitBooster, ActiveBooster, LockedWithoutLevelRequired };

  virtual void UpdateUI() {}
  virtual void CheckToShowTutorial();
  virtual bool IsUnlimitedTime();
  virtual void OnClicked() {}
  virtual void UpdateState(int state);
  virtual void SetStateActiveBooster();
  virtual void SetStateUnlimitBooster();
  virtual void SetStateOutOfBooster();
  virtual void SetStateHasBooster();
  virtual void SetStateTutorial();
  virtual void SetStateLocked();
  virtual void SetStateLockedWithoutLevelRequired();
  virtual bool WillEnableTutorial();
  virtual void SetDidShowTutorial();
  virtual void SetInteractable(bool /*interactable*/) {}
  virtual void Init() {}

  BoosterType Kind() const { return boosterType; }

 protected:
  void OnEnable() override;
  void OnDestroy() override;

  BoosterType boosterType = BoosterType::ExtraTime;
  Ref<Node> LockedPart, UnlockedPart, FreePart, OutOfStockPart, QuantityPart, TransformIcon;
  Ref<Text> Quantity, TextLevelRequired;
  Ref<GButton> Button;
  Ref<Image> ImageLockIcon;
  bool _initialized = false;
};
