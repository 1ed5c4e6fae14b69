#pragma once

#include "engine/render/material.h"
#include "game/core/singletons.h"

class ModelRenderer;
class Text;

// The developers' switch for levels: while it is on, each has the same size and plenty of time. An object that has it on turns it on.
class CheatManager : public SingletonComponent<CheatManager> {
  COMPONENT(CheatManager, Component)

 public:
  inline static Static<bool> EnableCheat{false};
  int objectCount = 0;
  float originScale = 1;   // of the objects

  void ChangeBackground();   // the next colour
  void SpawnObject1();       // starts a level of 22 objects
  void SpawnObject2();       // one of 20 larger ones
  const std::vector<Ref<Node>>& CheatObjectList() const { return cheatObjectList; }

 protected:
  void OnStart() override;

 private:
  void HideObjects();
  void StartLevel(float scale, int count);

  bool _enableCheat = false;
  Shared<Material> mat;
  Ref<ModelRenderer> bg;
  std::vector<Ref<Node>> objectsNeedToHide, cheatObjectList, objectsToEnable;
  std::vector<Colour> _colors;
  int idx = 0;
};

namespace DailyReward {

// The panel for testing the daily reward.
class CheatManager : public Component {
  COMPONENT(CheatManager, Component)

 public:
  static constexpr const char* KeyUserDataUseTimeServer = "DailyReward_KeyUserDataUseTimeServer";

  void CheatEnableTimeServer();   // counts from the next start on
  void ClearDailyRewardData();
  void CheatFor1DayPassed();
  void CheatFor14DayCount();

 protected:
  void OnCreate() override { ShowChoice(); }

 private:
  void ShowChoice();
  Ref<::Text> textEnableTimeServer;
};

}   // namespace DailyReward
