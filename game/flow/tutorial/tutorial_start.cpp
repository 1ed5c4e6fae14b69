#include "game/player/tutorial_data.h"

void TutorialData::CheckToShowTutorial(TutorialItem, const ValueMap&) {}
void TutorialData::CheckToShowTutorial(bool, const Action<>& callBack) {
  if (callBack) callBack();
}
