#pragma once

#include "game/core/singletons.h"

namespace Quinberry::Continue {

// What a continue gives.
struct Reward {
  int TimeGained = 0;           // seconds
  int ObjectsGained = 0;        // that leave the tray
  List<std::string> Boosters;   // codes of booster objects: "L", "M2"
  bool IsValid() const { return Boosters && TimeGained >= 0 && ObjectsGained >= 0; }
  RECORD(Reward)
};

struct VideoContinue {
  bool AllowVideo = false;
  Continue::Reward Reward;
  bool IsValid() const { return Reward.IsValid(); }
  RECORD(VideoContinue)
};

struct CoinContinue {
  int CoinCost = 0;
  Continue::Reward Reward;
  bool IsValid() const { return CoinCost >= 0 && Reward.IsValid(); }
  RECORD(CoinContinue)
};

// What is offered after the same number of continues in a level. A part can be null, for none.
struct ContinueOption {
  Shared<Continue::VideoContinue> VideoContinue = New<Continue::VideoContinue>();
  Shared<Continue::CoinContinue> CoinContinue = New<Continue::CoinContinue>();
  bool IsValid() const { return (VideoContinue && VideoContinue->IsValid()) || (CoinContinue && CoinContinue->IsValid()); }
  RECORD(ContinueOption)
};

struct ContinueOptions {
  List<ContinueOption> Values;
  bool IsValid() const;
  RECORD(ContinueOptions)
};
struct TimeUpContinueConfig : ContinueOptions {
  RECORD(TimeUpContinueConfig, ContinueOptions)
};
struct OutOfSpaceContinueConfig : ContinueOptions {
  RECORD(OutOfSpaceContinueConfig, ContinueOptions)
};

struct ContinueConfigConstant {
  inline static const std::string ContinueConfigName = "ContinueConfig";
  static const std::string DefaultValue;   // a table to start from; nothing reads it
};

// The remote table of continues. Without a sound one the fixed offers hold.
struct ContinueConfig : Singleton<ContinueConfig> {
  Shared<TimeUpContinueConfig> TimeUpContinue = New<TimeUpContinueConfig>();
  Shared<OutOfSpaceContinueConfig> OutofSpaceContinue = New<OutOfSpaceContinueConfig>();

  bool IsValid() const;
  static void LoadConfig();
  static Shared<ContinueConfig> LoadFromJson(const std::string& text);   // none for no text
  static std::optional<ContinueOption> GetContinueConfigData(int continueCount, bool isTimeUp);
  RECORD(ContinueConfig)
};

}   // namespace Quinberry::Continue
