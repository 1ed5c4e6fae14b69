/*
 * Reads and writes the race's state in the device's store, records as JSON text and the two panel
 * statuses as ints. Loaders go through Load, and pass on its empty result or put a default in its
 * place. The keys of a season and of a stage form two lists: the delete methods clear one each,
 * and KeepRace packs both into a single JSON text, filed by event key and season, which
 * ReturnToRace unpacks again.
 */
#include "game/meta/space_mission/season/data_manager.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/space_mission/season/space_mission_event_config.h"

namespace {

using Keys = ConstHandler;

using KeyList = std::initializer_list<const char*>;
// A key listed here is deleted with its group and also kept by KeepRace. FetchedConfig,
// CurrentSeason, CurrentEventKey and LeftRace are in neither list, so they outlast both deletes.
constexpr KeyList kOfSeason = {Keys::StartPnlOpenStatus, Keys::StartEventTime, Keys::StageStatus, Keys::JourneyMapOpenStatus, Keys::UserRacerInfo},
                  kOfStage = {Keys::AiDataTable, Keys::StartStageTime, Keys::AiRacerInfoList, Keys::LastWinData, Keys::WonStage};

const KVTGameEvent::LeftSeasons kLeft(Keys::LeftRace);

template <class T>
std::optional<T> Load(const char* key) {
  T record;
  // Empty text is turned away before parsing, and when parsing fails the record is dropped, so
  // callers don't get a half-filled one.
  if (const std::string text = Store::GetText(key); text.empty() || !FromJson(text, record)) return {};
  return record;
}

}   // namespace

void DataManager::SaveStageStartTime(const std::string& text) {
  // A text from the caller is stored as it is and must follow DateTimeFormat, or loading it gives
  // the minimum date. The format holds whole seconds, so fractions are lost.
  Store::SetText(Keys::StartStageTime, text.empty() ? Time::Now().ToText(Keys::DateTimeFormat) : text);
}
DateTime DataManager::LoadStageStartTime() {
  return DateTime::Parse(Store::GetText(Keys::StartStageTime), Keys::DateTimeFormat).value_or(DateTime::kMin);
}

void DataManager::SaveCurrentStageInfo(const StageInfoStatus& status) { Store::SetText(Keys::StageStatus, ToJson(status)); }
// The four -1 values are what StageManager::Init tests to tell a first start from a stored stage.
StageInfoStatus DataManager::LoadCurrentStageInfo() { return Load<StageInfoStatus>(Keys::StageStatus).value_or(StageInfoStatus{-1, -1, -1, -1}); }

void DataManager::SaveFetchedConfig(const Shared<SpaceMissionEventConfig>& config) {
  Store::SetText(Keys::FetchedConfig, config ? ToJson(*config) : "");
}
Shared<SpaceMissionEventConfig> DataManager::LoadFetchedConfig() {
  const auto config = Load<SpaceMissionEventConfig>(Keys::FetchedConfig);
  return config ? New<SpaceMissionEventConfig>(*config) : nullptr;
}

void DataManager::SaveAiDataTable(const AIDataTable& table) { Store::SetText(Keys::AiDataTable, ToJson(table)); }
std::optional<AIDataTable> DataManager::LoadAiDataTable() { return Load<AIDataTable>(Keys::AiDataTable); }

void DataManager::SaveStartPnlStatus(int status) { Store::SetInt(Keys::StartPnlOpenStatus, status); }
int DataManager::LoadStartPnlStatus() { return Store::GetInt(Keys::StartPnlOpenStatus); }
void DataManager::SaveJourneyMapStatus() { Store::SetInt(Keys::JourneyMapOpenStatus, 1); }
int DataManager::LoadJourneyMapStatus() { return Store::GetInt(Keys::JourneyMapOpenStatus); }

void DataManager::SaveAiRacerInfoList(const AiRacerInfoDto& racers) { Store::SetText(Keys::AiRacerInfoList, ToJson(racers)); }
std::optional<AiRacerInfoDto> DataManager::LoadAiRacerInfoList() { return Load<AiRacerInfoDto>(Keys::AiRacerInfoList); }
void DataManager::SaveUserRacerInfo(const UserRacerInfoDto& user) { Store::SetText(Keys::UserRacerInfo, ToJson(user)); }
std::optional<UserRacerInfoDto> DataManager::LoadUserRacerInfo() { return Load<UserRacerInfoDto>(Keys::UserRacerInfo); }

void DataManager::SaveLastWinningData(const LastWinningData& data) { Store::SetText(Keys::LastWinData, ToJson(data)); }
// Without a readable record this reports no winner and 0 minutes.
LastWinningData DataManager::LoadLastWinningData() { return Load<LastWinningData>(Keys::LastWinData).value_or(LastWinningData{}); }

void DataManager::SaveWonStage(const StageConfigDto& stage) { Store::SetText(Keys::WonStage, ToJson(stage)); }
std::optional<StageConfigDto> DataManager::LoadWonStage() { return Load<StageConfigDto>(Keys::WonStage); }

void DataManager::KeepRace() {
  // A joined first stage (status 1) or any later stage is kept. With nothing stored the stage
  // reads as -1, which ends here too.
  if (LoadStartPnlStatus() != 1 && LoadCurrentStageInfo().currentStageDisplay <= 1) return;   // it has not begun
  // Ints go in as numbers and the rest as text, because ReturnToRace chooses between SetInt and
  // SetText by the kind of value.
  ValueMap race;
  for (const auto& keys : {kOfSeason, kOfStage})
    for (const char* key : keys)
      if (Store::Has(key)) race[key] = Store::TypeOf(key) == "int" ? Value(Store::GetInt(key)) : Value(Store::GetText(key));
  // The race is filed under the event key and season that are stored at this moment, so call this
  // before they are overwritten with the next season's.
  kLeft.Keep(Store::GetText(Keys::CurrentEventKey), Store::GetInt(Keys::CurrentSeason, -1), Json::Write(race));
}
void DataManager::ReturnToRace(int season, const std::string& eventKey) {
  // Keys absent from the kept race aren't touched: values of another race stay in them unless they
  // were deleted first.
  for (const auto& [key, value] : Json::Parse(kLeft.Get(eventKey, season)).Get<ValueMap>())
    value.IsNumber() ? Store::SetInt(key, value.Whole()) : Store::SetText(key, value.Text());
}

// The stage's keys stay; clearing a whole race takes DeleteStageData as well.
void DataManager::DeleteSavedData() {
  for (const char* key : kOfSeason) Store::Delete(key);
}
void DataManager::DeleteStageData() {
  for (const char* key : kOfStage) Store::Delete(key);
}
