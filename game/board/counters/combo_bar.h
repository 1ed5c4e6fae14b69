#pragma once

#include "engine/time/tween.h"
#include "game/board/boosters/combo_booster_gen.h"
#include "game/core/singletons.h"

class DragableObject;
class Image;
class Particles;
class Text;

// The ring beside the tray: how many triples were made in quick succession, and how long the next one may take. Long rows drop boosters
// on the board.
class ComboBar : public SceneSingleton<ComboBar> {
  COMPONENT(ComboBar, Component)

 public:
  void ResetCombo(bool onStartNewlevel);
  void IncreaseCombo();     // a triple was made
  void OnLevelComplete();   // counts back to x1
  void SetActiveLockPart(bool isActive);
  void UpdateTransform();                       // beside the tray, as the screen allows
  void SpawnBooster(SSObjectType objectType);   // for the developer tools

  // These reach its tweens, so they are safe without a bar.
  static void PauseComboBar();
  static void ResumeComboBarWithDelay();   // after 3 seconds, if no popup shows then
  static void ResumeCombo();

  int ComboIndex() const { return comboIndex; }

  Ref<Text> ComboText;

 protected:
  void OnCreate() override;

 private:
  using Objects = std::vector<Ref<DragableObject>>;

  float Arc() const;   // degrees cut off the ring: 360 is an empty one
  void SetArc(float degrees);
  void ShowCombo(int combo);
  void TryReward();
  void Burst(const Objects& objects);

  Ref<Node> LockPart;
  Ref<Node> HotPart;   // burns from the first combo that earns something
  Ref<Image> ComboProgressFillIMG;
  Ref<Particles> SpawnBoosterParticle, SpawnBoosterParticleC;
  bool updatePosition = true;   // off where a canvas places it

  ComboBoosterGen _comboBoosterGen;
  int comboIndex = 1, comboRewardFlag = 5, _currentLevel = 1;
  Vec3 originScale, originScaleForDevice, originPosition;
};
