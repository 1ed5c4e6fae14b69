#include "tools/drive/bot.h"

#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/touches.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/state_game.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"
#include "services/service.h"
#include "tools/drive/player.h"

namespace {

constexpr int kFramesPerLook = 20, kFramesOfTouch = 4;   // three looks a second, each with at most one tap
constexpr int kPlacesAtATime = 6;
constexpr double kMemory = 3.5;     // seconds
constexpr double kCourage = 1.5;    // so many toys may lie in the tray when it takes one without a plan,
constexpr double kPatience = 4.5;   // and one more for each time that it has looked in vain for so long
constexpr double kLongest = 1800, kLongestCover = 60;

const std::string kBox = "943_hiddenbox";

std::string NameOf(const Node& node) { return node.Name().substr(0, node.Name().find('(')); }

// Boosters that lie on the board, and the toys of the week: they take no room in the tray.
bool IsGift(const Ref<Node>& thing) {
  const Ref<DragableObject> object = thing->TryGet<DragableObject>();
  return object && (object->IsBoosterObject() || thing->TryGet<WeeklyObject>());
}

// What a player has unlocked who won every level before this one.
void OpenPacks(int level) {
  using Packs = NewPackController;
  PlayerDataManager::SetValue<int>(PlayerDataEnum::PackOffset, Packs::MIN_PACK_UNLOCK);
  PlayerDataManager::SetValue<int>(PlayerDataEnum::RemainingLevelCategoryByNewPack, 0);
  PlayerDataManager::SetValue<int>(PlayerDataEnum::NearestLevelUnlockPack, -10);
  Packs::SetTotalPackUnlocked(Packs::MIN_PACK_UNLOCK);
  int progress = 0, featured = 0;   // levels that the newest pack has to itself
  for (int won = 1; won < level; won++) {
    if (featured > 0 && LocalModelManager::Instance()->LevelDataModel->GetBean(won)->Difficulty == LevelDifficulty::Normal) featured--;
    if (++progress < Packs::LevelsToUnlockNewPack() || !Packs::HasPackToUnlock()) continue;
    progress = 0;
    featured = 2;
    Packs::SetTotalPackUnlocked(Packs::GetTotalPackUnlocked() + 1);
    Packs::OnPackUnlock(won - 1);
  }
  Packs::SetProgressUnlockPack(progress);
  PlayerDataManager::SetValue<int>(PlayerDataEnum::RemainingLevelCategoryByNewPack, featured);
}

}   // namespace

void Bot::Become(int level) {
  for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
  for (const BoosterType type : ValuesOf<BoosterType>()) BoosterTypeExtensions::SetDidShowNotify(type);
  GameData::SetChangedCoinValue();   // else home has news about the old currency
  GameData::SetCurrentLevel(level - 1);
}

void Bot::Begin(int level) {
  Services::SetAttended(false);   // it closes no advertisement
  const auto until = [](double seconds, auto done) {
    for (double waited = 0; waited < seconds && !done(); waited += Player::kFrame) Player::Frames();
  };
  if (GameData::GetCurrentLevel() == 0) {   // the first start leads into the tutorial
    Become(level);
    Frame::Restart();
    Store::Close();
    Scene::Load(0);
  }
  until(20, [] { return StateManager::Initialized && !StateManager::I()->IsBusy(); });
  Become(level);
  GameData::ResetLevelFailCount();
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  OpenPacks(level);
  ObjectLoader::I()->Init();
  const auto navigator = StateManager::I();
  if (navigator->AnyShowingPopup()) navigator->ExitPopUpAll(), Player::Run(1);
  if (navigator->CurrentStateName() != "Game") {
    navigator->LoadState("Game");
    until(5, [&] { return navigator->CurrentStateName() == "Game" && !navigator->IsShieldEnabled(); });
  }
  navigator->StateGame->UpdateLevelText();
  GameManager::I()->StartNewLevel(false);
}

std::optional<Bot::Sight> Bot::LookAt(Vec2 pixel) const {
  const Ray ray = GameManager::I()->CameraMain->ScreenRay(pixel);
  const auto hit = Physics::Raycast(ray.from, ray.direction, 20, Physics::LayerMask("Dragable"));
  if (!hit || Touches::At(pixel)) return {};
  const Ref<Node> thing = hit->collider->GetNode();
  return Sight{thing, NameOf(*thing), pixel, now};
}

void Bot::Look() {
  tray.clear();
  for (const auto& object : GameLogicController::I()->HoldObjects()) tray.push_back(NameOf(*object->GetNode()));
  std::erase_if(memory, [&](const Sight& sight) { return !sight.thing || now - sight.time > kMemory; });
  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  for (int seen = 0, tries = 0; seen < kPlacesAtATime && tries < 60; tries++) {   // eyes don't rest on the empty floor
    const auto sight = LookAt({random.Range(0.0f, width), random.Range(height * 0.25f, height * 0.92f)});
    if (!sight) continue;
    seen++;
    std::erase_if(memory, [&](const Sight& old) { return old.thing == sight->thing; });
    const Ref<DragableObject> object = sight->thing->TryGet<DragableObject>();
    if (!object || !object->IsPrepareToDespawn()) memory.push_back(*sight);   // a magnet that waits for another lies where it was
  }
}

int Bot::InTray(const std::string& name) const { return static_cast<int>(std::count(tray.begin(), tray.end(), name)); }

// What it would tap now: the more of a kind it has and sees, the better; the longer it has looked in vain, the more it dares.
std::optional<Bot::Sight> Bot::Choose() const {
  const auto full = static_cast<double>(tray.size());
  const double waited = now - lastTap, courage = kCourage + waited / kPatience;   // how full the tray may be for a tap without a plan
  std::optional<Sight> best;
  double most = 0;
  for (const Sight& sight : memory) {
    const int held = InTray(sight.name);
    const auto seen = static_cast<int>(std::count_if(memory.begin(), memory.end(), [&](const Sight& s) { return s.name == sight.name; }));
    const bool isBox = sight.name == kBox;
    double worth = 0;
    if (held == 2)
      worth = 100;
    else if (IsGift(sight.thing))
      worth = 60;
    else if (!isBox && held + seen >= 3 && full <= 4 + held)
      worth = 50 + held;
    else if (full < courage)
      worth = isBox ? 5 : 10 * held + seen;
    if (worth > most) most = worth, best = sight;
  }
  return best;
}

bool Bot::Tap(const Sight& sight) {
  const auto there = LookAt(sight.pixel);   // it may have moved meanwhile
  std::erase_if(memory, [&](const Sight& old) { return old.thing == sight.thing; });
  if (!there || there->name != sight.name) return false;
  Player::TapAt(sight.pixel);
  lastTap = now;
  return true;
}

Bot::Game Bot::Play() {
  Game game;
  const auto board = GameLogicController::I();
  const auto clock = GameManager::I()->ClockController;
  while (board->IsSpawning() && game.seconds < 60) Player::Frames(), game.seconds += Player::kFrame;
  game.seconds = now = lastTap = 0;
  memory.clear();
  double uncovered = 0;
  for (; now < kLongest; now += kFramesPerLook * Player::kFrame) {
    if (board->IsComplete()) game.end = PlayEnd::Won;
    if (StateManager::I()->IsPopupShowing("TimeUp")) game.end = StateTimeUp::IsTimeUp ? PlayEnd::TimeUp : PlayEnd::TrayFull;
    if (game.end != PlayEnd::Stuck) break;
    game.secondsLeft = clock->RemainTime();
    game.covered = Player::Uncover();   // an advertisement, a lesson, an event's news
    if (game.covered.empty()) uncovered = now;
    if (now - uncovered > kLongestCover) game.end = PlayEnd::Covered;
    Look();
    game.fullestTray = std::max(game.fullestTray, static_cast<int>(tray.size()));
    const auto choice = Choose();
    if (choice && Tap(*choice)) game.taps++, Player::Frames(framesOfTap - kFramesOfTouch);
    Player::Frames(kFramesPerLook);
  }
  game.seconds = now + game.taps * framesOfTap * Player::kFrame;
  if (game.end == PlayEnd::Covered) return game;
  for (int i = 0; i < 600 && !StateManager::I()->AnyShowingPopup(); i++) Player::Frames();   // the level's end comes after the last merge
  return game;
}
