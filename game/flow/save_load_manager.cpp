/*
 * Writes the level in progress as one JSON text and rebuilds it later. CheckAndSaveGame decides if
 * the moment is fit, UpdateGameData collects clock, stars, tray and objects in _currentGameData,
 * and SaveGame stores it. On the way back LoadGameData fills the same map, and RestoreGame resets
 * board and display before it puts the stored values in. Level rules take part through OnSave and
 * OnRestore. The keys and the order of the tray must agree on both sides.
 */
#include "game/flow/save_load_manager.h"

#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/connectivity_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/levels/level_rule.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

using Role = SpecialObject::SpecialObjectType;

// ---------------------------------------------------------------- writing

static ValueMap Describe(const Ref<DragableObject>& object, bool isHold) {
  // World position, but local angles: RestoreObject sets them back by SetPosition and
  // SetLocalAngles, so the pairs must stay matched.
  const Vec3 position = object->GetNode()->Position(), angles = object->GetNode()->LocalAngles();
  return {{"posx", position.x},
          {"posy", position.y},
          {"posz", position.z},
          {"rotx", angles.x},
          {"roty", angles.y},
          {"rotz", angles.z},
          {"index", object->index},
          {"isHold", isHold},
          {"objectId", object->UniqueID},
          {"ObjectType", ToText(object->ObjectType)}};
}

void SaveLoadManager::CheckAndSaveGame() {
  const auto game = GameManager::I();
  const auto board = GameLogicController::I();
  // A board that is still filling, already won or out of room is no state to come back to. The
  // earlier save stays untouched then.
  if (!board || !game->isStarted || board->IsComplete() || board->IsOutOfBox() || board->IsSpawning()) return;
  board->UpdatePairCount();
  if (board->pairCount == 0) return;   // won in a moment: what was saved before can be won, this couldn't
  // Level 0 isn't stored: RestoreGame starts its tutorial afresh instead of placing objects.
  if (game->currentLevel > 0 && !game->ClockController->IsTimeUp()) UpdateGameData();
}

void SaveLoadManager::UpdateGameData() {
  const auto board = GameLogicController::I();
  const auto clock = GameManager::I()->ClockController;
  const ValueMap data = {
      {"remainTime", clock->RemainTimeSoon()},     {"maxTime", clock->maxTime}, {"starCount", StateManager::I()->StateGame->StarCount},
      {"usingExtraBox", board->ExtraBoxActivated}, {"saveGameCategory", true},  {"continueCount", board->ContinueCount}};
  Registry<LevelRule>::Tell(&LevelRule::OnSave, data);
  // Those of the tray stand in its order, as they are put back one by one.
  ValueList objects;
  size_t nextOfTray = 0;
  for (const Ref<DragableObject>& object : board->dragableObjects) {
    if (!object) continue;
    const bool isHold = board->IsObjectOnTray(object);
    // Which held object is written is decided by the tray, not by this list. With A, X, B in the
    // list and B, A in the tray, A's turn writes B and B's turn writes A. It needs holdObjects to
    // have an entry for each object that IsObjectOnTray reports.
    objects.Add(Describe(isHold ? board->holdObjects.at(nextOfTray++) : object, isHold));
  }
  if (!objects.Empty()) data.Set("dragableObjs", objects);
  // SaveGame writes this map, so it has to be set before the call.
  _currentGameData = data;
  Log::Info("SaveLoadManager - UpdateGameData");
  SaveGame();
}

void SaveLoadManager::SaveGame() { GameData::SaveGame(Json::Write(*_currentGameData)); }
void SaveLoadManager::ClearSaveGame(bool willShowContinue) { GameData::ClearSaveGame(willShowContinue); }

// ---------------------------------------------------------------- reading

void SaveLoadManager::CheckOldSaveGame() {
  const std::string stored = GameData::GetGameData();
  if (stored.empty() || Json::Parse(stored)["saveGameCategory"]) return;
  Log::Warning("Clear old save game");
  ClearSaveGame(false);
}

void SaveLoadManager::LoadGameData() {
  const Value stored = Json::Parse(GameData::GetGameData());
  // Anything but a map becomes an empty one, so no values of an earlier level linger.
  _currentGameData = stored.Is<ValueMap>() ? stored.Get<ValueMap>() : ValueMap();
}

bool SaveLoadManager::IsRunningWeeklyChallenge() {
  const auto challenge = WeeklyChallengeManager::I();
  return challenge && challenge->IsInWeeklyChallenge() && !challenge->IsComplete() && ConnectivityManager::IsConnected();
}
bool SaveLoadManager::CanRestoreWeeklyChallengeObject(Ref<Node> original) {
  // Compares template nodes, so the argument must be the template and not a spawned copy.
  return IsRunningWeeklyChallenge() && WeeklyChallengeManager::I()->GetCurrentWeeklyObject() == original;
}

void SaveLoadManager::RestoreGame() {
  const auto game = GameManager::I();
  const auto board = GameLogicController::I();
  const auto display = StateManager::I()->StateGame;
  const ValueMap data = _currentGameData;

  GameLogicController::IncreaseSessionCount();
  FirebaseRemoteConfigMgr::UpdateObjectSize();
  // Rules hear of a start first and of the stored values only after the reset below, so a restore
  // can overwrite what a start sets.
  Registry<LevelRule>::Tell(&LevelRule::OnStart);
  // While this is set, CheckAndSaveGame refuses, and so do pause and shop. A half-built board
  // can't replace the save it is being read from.
  board->SetSpawningObjects(true);
  board->SetOutOfBox(false);
  board->SetActiveMouseState(false);
  game->OnStartNewLevel();
  board->CurrentSelectedDragableObject = nullptr;
  game->disableTouch = false;
  game->currentLevel = GameData::GetCurrentLevel();
  // Sets the stars to 0, so the stored count has to follow later.
  display->OnStartNewLevel();
  board->DeSpawnAllDraggableObject();
  board->holdObjects.clear();
  const auto boosters = BoosterManager::I();
  BoosterButtonManager::SetInteractable(BoosterType::Hint, boosters->CanHint());
  BoosterButtonManager::SetInteractable(BoosterType::Undo, boosters->CanUndo());
  BoosterButtonManager::SetInteractable(BoosterType::Shuffle, boosters->CanShuffle());
  board->SetCompleteLevel(false);
  ObjectLoader::I()->CheckAndMergeTemplatesAndTempTemplates();
  if (game->currentLevel == 0) {
    TutorialData::CheckToShowTutorial(TutorialItem::Main);
    return GameEventLog::TrackStartTutorial();
  }

  Registry<LevelRule>::Tell(&LevelRule::OnRestore, data);
  board->ExtraBoxActivated = data.Get("usingExtraBox").Get<bool>();
  board->SetActiveBoxManager(true, false);
  const auto number = [&](const char* key) { return data.Get(key).Whole(); };
  board->ContinueCount = number("continueCount");
  const Value objects = data.Get("dragableObjs");
  // Each object has a Guard of its own, so that trouble with one doesn't keep the rest from coming
  // back.
  for (const Value& saved : objects.Get<ValueList>()) Guard(nullptr, "restoring an object", [&] { RestoreObject(saved); });

  // Keeps times between 0 and 100000 seconds: a stored -5 becomes 0.
  const auto seconds = [&](const char* key) { return static_cast<float>(std::clamp(data.Get(key).Number(), 0.0, 1e5)); };
  game->ClockController->Init(seconds("remainTime"), seconds("maxTime"));
  display->StarCount = number("starCount");
  display->UpdateStarQuanlityText();
  PanelTutorial::IsRunningTutorial = false;
  board->UpdatePairCount();
  // What the level began with isn't stored. Rewards of combos reckon with it.
  board->totalPair = std::max(board->pairCount, LocalModelManager::Instance()->LevelDataModel->GetBean(game->currentLevel + 1)->TotalPair);
  board->SetSpawningObjects(false);
  TutorialData::CheckToShowTutorial(true, {[] { GameLogicController::CheckAndShowAudioAds("MainGame", false); }});
  // Needs the tray and the board filled, and may move an object into the tray, so the booster
  // buttons are refreshed after it.
  PrepareUndoTutorial();
  display->UpdateBoosterUI();
}

void SaveLoadManager::RestoreObject(const Value& saved) {
  static constexpr std::array kNumbers = {"posx", "posy", "posz", "rotx", "roty", "rotz", "index"};
  const bool isComplete = std::all_of(kNumbers.begin(), kNumbers.end(), [&](const char* key) { return saved[key].IsNumber(); });
  if (!isComplete || !saved["isHold"].Is<bool>()) return Log::Error("An object of the stored level can't be read: " + saved.Text());
  const auto number = [&](const char* key) {   // without one of its three toys a level can't be won: a spoilt one lies in the middle
    const double stored = saved[key].Number();
    // 12000 becomes 0, and so does NaN, since its comparison is false. Each number is judged
    // alone; the others keep their values.
    return std::abs(stored) < 1e4 ? static_cast<float>(stored) : 0;
  };
  const auto point = [&](const char* x, const char* y, const char* z) { return Vec3(number(x), number(y), number(z)); };
  const std::string id = saved["objectId"].Get<std::string>();
  const Role role = ParseEnum<Role>(saved["ObjectType"].Get<std::string>()).value_or(Role::Normal);

  Shared<ObjectData> record = LocalModelManager::Instance()->ObjectDataModel->GetObjectByUniqueID(id);
  if (!record) return Log::Error("objectData null: " + id);
  // Objects of the weekly challenge return only while it runs and still asks for the same
  // template.
  if (ObjectLoader::IsWeeklyChallengeTemplate(record) && !CanRestoreWeeklyChallengeObject(ObjectLoader::LoadSceneObjectTemplate(record))) return;
  // Only the template comes from the box's record: id still names the stored object when it is
  // handed to the board.
  if (role == Role::Hidden) record = ObjectLoader::HiddenBoxObjectData;   // closed again
  const Ref<Node> original = ObjectLoader::LoadSceneObjectTemplate(record);
  if (!original) return Log::Error("There is no template of " + id);
  const Ref<Node> node = GPoolManager::I()->Spawn(original);
  if (!node) return Log::Error(Format("Null Object: id {0}", id));

  const Vec3 position = point("posx", "posy", "posz"), angles = point("rotx", "roty", "rotz");
  node->SetPosition(position);
  node->SetLocalAngles(angles);
  const auto board = GameLogicController::I();
  const Ref<DragableObject> object = board->InitDraggableObject(node, id, saved["index"].Whole(), -1, role);
  object->InitStep2(position, angles, nullptr, false);
  // Held objects join the tray in the order of the stored list, which UpdateGameData has matched
  // to the tray.
  if (saved["isHold"].Get<bool>())
    board->AddObjectToHolder(object, false, false);
  else if (object->IsOut())
    object->Relocate();   // a magnet was carrying it away: nobody could reach it there
}

// It teaches to take something back, so there must be something in the tray.
void SaveLoadManager::PrepareUndoTutorial() {
  const auto board = GameLogicController::I();
  const auto isDue = [] {
    return TutorialData::CurrentTutorialBooster() == TutorialData::BoosterTutorial{TutorialItem::Undo, GameData::GetCurrentLevel() + 1};
  };
  // The second question catches a tutorial that WillEnableTutorial may have changed in between.
  if (!isDue() || !board->holdObjects.empty() || !TutorialData::WillEnableTutorial(std::vector{TutorialItem::Undo}) || !isDue()) return;
  const Ref<DragableObject> object = board->GetRandomNormalObject();
  if (object && board->AddObjectToHolder(object, false, false)) board->OganizeHoldObjects();
}
