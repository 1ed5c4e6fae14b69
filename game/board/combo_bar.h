#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/singletons.h"
#include "game/levels/ss_object_type.h"

class DragableObject;
class Particles;

// The ring beside the tray: how many triples were made in quick succession, and
// how long the next one may take. Long rows drop boosters on the board.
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
  Ref<Node> LockPart;
  Ref<Image> ComboProgressFillIMG;
  int comboIndex = 1;
};
