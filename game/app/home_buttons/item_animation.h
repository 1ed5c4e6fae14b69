#pragma once

#include "engine/time/routine.h"
#include "game/app/home_buttons/i_button.h"

class ButtonTestFunction;
class Text;

namespace CoreLogic {

// The base of what flies into home buttons after a won level: chest progress, mission pass levels, elixirs. Features add to the pending
// value while the player plays; derived classes spawn the items and move them.
class ItemAnimation : public Component, public IItemAnimation {
  COMPONENT(ItemAnimation, Component)

 public:
  void PlayItemAnimation() override;   // takes over what is pending
  void StopItemAnimation() override {}
  void SpawnItems() override;                             // itemCount of them
  void SpawnItem(Ref<Node> target, int index) override;   // spawns nothing here
  void SetValue(int value) override { itemToAdd = value; }
  void IncreaseValue(int value) override { itemToAdd += value; }
  void ResetValue() override { itemToAdd = 0; }
  void SetItemCount(int value) override { itemCount = value; }
  int GetValue() override { return 0; }
  virtual void PlayTestFunction() {}
  virtual void SpawnParticle(Vec3 position);   // in the world
  virtual void PlaySoundAppear() { ReadySound(); }
  virtual void PlaySoundHit() { ReadySound(); }
  virtual bool WillPlayAnimationIncreaseValue() { return false; }
  virtual int GetMultiplyValue() { return 1; }
  virtual Routine RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index);

  int TempItemToAdd() const { return tempItemToAdd; }

 protected:
  void OnCreate() override;
  void OnDisable() override;   // what still flies goes back to its pool

  Ref<Text> textQuantity;
  Ref<Node> startPosition;
  std::string templatePath, particlePath, miniTagPath;
  int itemCount = 1;
  int itemToAdd = 0;       // pending
  int tempItemToAdd = 0;   // flying now
  DateTime LastTimePlayAudio = DateTime::kMin;
  Shared<ButtonTestFunction> testFunction;   // for developers

 private:
  void ReadySound();   // the first sound may play at once, however far apart they are kept
};

}   // namespace CoreLogic
