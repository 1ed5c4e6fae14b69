#pragma once

#include "engine/scene/component.h"
#include "game/player/booster_type.h"

class GButton;
class Image;
class Text;

// The button of one booster, wherever it stands: locked, taught, owned or sold out. BoosterButtonManager finds it by its kind.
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

 protected:
  void OnEnable() override;
  void OnDestroy() override;

  bool IsTutorialOfThisLevel() const;   // the one that the shown level is about
  void EndTutorial();                   // the player did as he was told: what he got for it is his
  void PlaceLock(float y);

  BoosterType boosterType = BoosterType::ExtraTime;
  Ref<Node> LockedPart, UnlockedPart, FreePart, OutOfStockPart, QuantityPart, TransformIcon;
  Ref<Text> Quantity, TextLevelRequired;
  Ref<GButton> Button;
  Ref<Image> ImageLockIcon;
  bool _initialized = false;

 private:
  void ShowParts(const Ref<Node>& badge, float iconY);
  void ShowLocked(bool withLevel);
};
