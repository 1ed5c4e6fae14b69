#include "game/flow/continues/continue_config.h"

namespace Quinberry::Continue {

DESCRIBE(Reward, FIELDS(TimeGained, ObjectsGained, Boosters))
DESCRIBE(VideoContinue, FIELDS(AllowVideo, Reward))
DESCRIBE(CoinContinue, FIELDS(CoinCost, Reward))
DESCRIBE(ContinueOption, FIELDS(VideoContinue, CoinContinue))
DESCRIBE(ContinueOptions, FIELDS(Values))
DESCRIBE(TimeUpContinueConfig)
DESCRIBE(OutOfSpaceContinueConfig)
DESCRIBE(ContinueConfig, FIELDS(TimeUpContinue, OutofSpaceContinue))

bool ContinueOptions::IsValid() const {
  return Values && !Values.Empty() && std::all_of(Values.All().begin(), Values.All().end(), [](const ContinueOption& o) { return o.IsValid(); });
}
bool ContinueConfig::IsValid() const { return TimeUpContinue && TimeUpContinue->IsValid() && OutofSpaceContinue && OutofSpaceContinue->IsValid(); }
void ContinueConfig::LoadConfig() { instance = Shared<ContinueConfig>(); }
Shared<ContinueConfig> ContinueConfig::LoadFromJson(const std::string&) { return nullptr; }
std::optional<ContinueOption> ContinueConfig::GetContinueConfigData(int, bool) { return {}; }

}   // namespace Quinberry::Continue
