/*
 * Takes pictures of level 24's heap, before and after three objects go to the tray, without
 * asserting anything.
 */
#include "tests/board/board_rig.h"

class HeapTest : public BoardRig {};

TEST_F(HeapTest, Look) {
  StartLevel(24);
  Scene::TryFind("Home")->SetActive(false);
  Shot("heap1");
  Run(2);
  Shot("heap2");
  for (int i = 0; i < 3; i++) Board()->AddObjectToHolder(Board()->dragableObjects[i * 5], false, true);
  Run(.1);
  Shot("heap3");
  Run(.5);
  Shot("heap4");
}
