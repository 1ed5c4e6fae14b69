#pragma once

#include "engine/scene/component.h"
#include "game/meta/space_mission/season/space_mission_records.h"

class Slider;

struct ChestJourneyInfo {
  Ref<Node> parentRect, chestClosedRect, chestOpenedRect, tickObject;
  RECORD(ChestJourneyInfo)
};

// The map of the three stages. It shows once by itself, before the first race; later the race opens it.
class SM_JourneyInfoCtrl : public Component {
  COMPONENT(SM_JourneyInfoCtrl, Component)

 public:
  void Init();
  void OnOpen(bool isFirstShow);
  void OnExit();
  void OnShowChestInfo(int chestNumFrom1);
  void SetDataToUI();

 protected:
  void OnEnable() override { SetDataToUI(); }

 private:
  StageInfoStatus _currentStageInfo;
  List<StageConfigDto> _stageConfigList;
  bool _isShowingJourneyMap = false, _isFirstShow = false;

  bool ignoreDefaultOpenFx = false;
  Event<> onOpenTrigger, onCloseTrigger;
  Ref<Node> ownRect;
  std::vector<Ref<Node>> planetStageTickDoneList;
  std::vector<ChestJourneyInfo> chestInfoList;
  Ref<Slider> progressBarSlider;
  float progressRatio = 0.28f, extendYOffsetShowChestInfo = 0;
};
