#pragma once

#include "engine/base/base.h"

class DragableObject;
class Node;
class PanelTutorial;
struct ObjectData;

// The first level: nine toys of three kinds. Phase 1 leads the finger to three of a kind, in phase 2 the player is free.
class PanelTutorialExtension {
 public:
  inline static Static<int> IndexCount{0};     // how often the hand went on to the next toy
  inline static Static<int> CurrentPhase{1};   // stays until the board is laid out anew

  static void SpawnTutorial(Ref<PanelTutorial> overlay);       // fills the board and points at the first toy
  static void CheckUpdateTarget(Ref<PanelTutorial> overlay);   // after a toy was put into the tray
  static std::vector<Shared<ObjectData>> GetObjectTutorial(Ref<PanelTutorial> overlay);
  static Ref<DragableObject> GetTargetObjectTutorial(Ref<PanelTutorial> overlay);
  static Ref<DragableObject> GetDragableObject(Ref<PanelTutorial> overlay, const Ref<Node>& object);
  static int GetPhase(Ref<PanelTutorial>) { return CurrentPhase; }
};
