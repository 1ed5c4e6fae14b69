/*
 * Loads the remote table of continues and picks the step that fits the number of continues so far.
 * LoadConfig has LoadFromJson parse the text and keeps the result as the shared instance only if
 * the whole table is valid. GetContinueConfigData reads from that instance and gives nothing while
 * there is no valid one, so that callers can turn to their fixed offers.
 */
#include "game/flow/continues/continue_config.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"

namespace Quinberry::Continue {

DESCRIBE(Reward, FIELDS(TimeGained, ObjectsGained, Boosters))
DESCRIBE(VideoContinue, FIELDS(AllowVideo, Reward))
DESCRIBE(CoinContinue, FIELDS(CoinCost, Reward))
DESCRIBE(ContinueOption, FIELDS(VideoContinue, CoinContinue))
DESCRIBE(ContinueOptions, FIELDS(Values))
DESCRIBE(TimeUpContinueConfig)
DESCRIBE(OutOfSpaceContinueConfig)
DESCRIBE(ContinueConfig, FIELDS(TimeUpContinue, OutofSpaceContinue))

const std::string ContinueConfigConstant::DefaultValue = R"({"TimeUpContinue":{"Values":[
{"VideoContinue":{"AllowVideo":true,"Reward":{"TimeGained":15}},"CoinContinue":{"CoinCost":900,"Reward":{"TimeGained":60}}},
{"VideoContinue":{"AllowVideo":true,"Reward":{"TimeGained":15}},"CoinContinue":{"CoinCost":1900,"Reward":{"TimeGained":60,"Boosters":["L"]}}},
{"VideoContinue":{"AllowVideo":false},"CoinContinue":{"CoinCost":2900,"Reward":{"TimeGained":60,"Boosters":["M2","F"]}}},
{"VideoContinue":{"AllowVideo":false},"CoinContinue":{"CoinCost":3900,"Reward":{"TimeGained":60,"Boosters":["M2","F","H"]}}}]},
"OutofSpaceContinue":{"Values":[
{"VideoContinue":{"AllowVideo":true,"Reward":{"ObjectsGained":3}},"CoinContinue":{"CoinCost":900,"Reward":{"ObjectsGained":8}}},
{"VideoContinue":{"AllowVideo":true,"Reward":{"ObjectsGained":3}},"CoinContinue":{"CoinCost":1900,"Reward":{"ObjectsGained":8,"Boosters":["E2"]}}},
{"VideoContinue":{"AllowVideo":false},"CoinContinue":{"CoinCost":2900,"Reward":{"ObjectsGained":8,"Boosters":["E3","M2"]}}},
{"VideoContinue":{"AllowVideo":false},"CoinContinue":{"CoinCost":4900,"Reward":{"ObjectsGained":8,"Boosters":["E3","M2","U"]}}}]}})";

// One bad step spoils the whole list, and an empty list is invalid too. A step is good when at
// least one of its two parts is.
bool ContinueOptions::IsValid() const {
  return Values && !Values.Empty() && std::all_of(Values.All().begin(), Values.All().end(), [](const ContinueOption& o) { return o.IsValid(); });
}

// Both lists must be valid: a fault in one also puts the other out of use.
bool ContinueConfig::IsValid() const { return TimeUpContinue && TimeUpContinue->IsValid() && OutofSpaceContinue && OutofSpaceContinue->IsValid(); }

void ContinueConfig::LoadConfig() {
  const std::string text = FirebaseRemoteConfigMgr::GetStringValue(ContinueConfigConstant::ContinueConfigName);
  instance = LoadFromJson(text);
  // An empty text leaves a null instance, too, but isn't logged as an error.
  if (text.empty() || (*instance && (*instance)->IsValid())) return;
  Log::Error("Invalid json continue data");
  // A text that can't be parsed and a table that isn't valid both end here, with no table.
  instance = Shared<ContinueConfig>();
}

Shared<ContinueConfig> ContinueConfig::LoadFromJson(const std::string& text) {
  const auto read = New<ContinueConfig>();
  return !text.empty() && FromJson(text, *read) ? read : nullptr;
}

std::optional<ContinueOption> ContinueConfig::GetContinueConfigData(int continueCount, bool isTimeUp) {
  const Shared<ContinueConfig> config = Instance();
  // IsValid also ensures that both lists exist and have a step, so the index below can't become
  // -1.
  if (continueCount < 0 || !config || !config->IsValid()) return {};
  const List<ContinueOption> steps = isTimeUp ? config->TimeUpContinue->Values : config->OutofSpaceContinue->Values;
  // The count starts at 0 for the first step, and the last step repeats: with four steps, a count
  // of 6 gives min(6, 3) = 3, the fourth.
  return steps[std::min(continueCount, steps.Count() - 1)];
}

}   // namespace Quinberry::Continue
