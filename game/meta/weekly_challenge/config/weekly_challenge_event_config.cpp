/*
 * Writes a challenge's configuration to JSON and reads it back, decides whether it can be played
 * now, and compares a saved one with a fresh one. Validation needs a living BoosterDataHandler,
 * because the reward codes are checked against its kinds.
 */
#include "game/meta/weekly_challenge/config/weekly_challenge_event_config.h"

#include "game/core/time_server/real_time_manager.h"
#include "game/meta/weekly_challenge/booster_data_handler.h"

DESCRIBE(CheckPointData, FIELDS(name, mission, reward, type))
DESCRIBE(WeeklyChallengeEventConfig, FIELDS(Objects, Checkpoints))

Value WeeklyChallengeEventConfig::ToValue() const {
  const Value json = WriteRecord(Description(), this);
  const ValueMap map = json.Get<ValueMap>();
  const auto end = EndDate();
  map.Set("Key", Key());
  map.Set("StartDate", StartDate().ToIso());
  map.Set("EndDate", end ? Value(end->ToIso()) : Value());
  map.Set("IsValid", IsValid());
  map.Set("IsLoop", IsLoop());
  map.Set("IsLoopForever", IsLoopForever());
  return json;
}
Shared<WeeklyChallengeEventConfig> WeeklyChallengeEventConfig::FromStored(const Value& json) {
  const auto config = New<WeeklyChallengeEventConfig>();
  if (!FromValue(json, *config)) return nullptr;
  // ToValue adds the key by hand, so it is taken back by hand. The dates and flags added beside it
  // are not read here.
  config->SetKey(json["Key"].Get<std::string>());
  return config;
}

bool WeeklyDataValidator::ValidateConfig(const Shared<WeeklyChallengeEventConfig>& config) {
  const auto refuse = [](const char* reason) {
    Log::Info(reason);
    return false;
  };
  // Comes first because the checks below use the config and both lists without testing for null.
  if (!config || !config->IsValid() || !config->Checkpoints || !config->Objects) return refuse("ValidateConfig1");
  if (!config->IsInEvent(RealTimeManager::GetRealCurrentTime())) return refuse("ValidateConfig2");
  if (config->Objects.Empty()) return false;
  if (std::any_of(config->Objects.begin(), config->Objects.end(), [](int theme) { return theme <= 0; })) return refuse("ValidateConfig3");
  if (config->Checkpoints.Empty()) return refuse("ValidateConfig4");
  const auto kinds = BoosterDataHandler::I();
  for (const CheckPointData& step : config->Checkpoints) {
    if (step.mission < 1 || step.reward < 1) return refuse("ValidateConfig5");
    // Without a handler no code can be checked, so any ladder is refused until the reward kinds
    // exist.
    if (!kinds || !kinds->Exist(step.type)) return refuse("ValidateConfig6");
  }
  return true;
}

bool WeeklyDataValidator::CheckIfHasCriticalChanges(const Shared<WeeklyChallengeEventConfig>& saved,
                                                    const Shared<WeeklyChallengeEventConfig>& fresh) {
  // With one side missing there is nothing to compare, which counts as a critical change.
  if (!saved || !fresh) return true;
  if (saved->enable != fresh->enable || saved->IsValid() != fresh->IsValid() || saved->StartDate() != fresh->StartDate()) return true;
  if (!saved->Objects || !fresh->Objects || saved->Objects.All() != fresh->Objects.All()) return true;
  if (saved->IsLoop() != fresh->IsLoop()) return true;
  // The loop is only read once both are known to have one: the line above has ruled out a
  // difference. A ladder grown from 5 to 7 steps gives false here, a moved start date true.
  return saved->IsLoop() &&
         (saved->loop->delay != fresh->loop->delay || saved->loop->value != fresh->loop->value || saved->loop->type != fresh->loop->type);
}
