/*
 * Counts tags for upcoming levels by moving the stored progress forward. Each round raises the
 * level, lets packs unlock, then counts categories and colours over both template pools and adds a
 * row to one string. The string is written after the last round. The raised level and unlocked
 * packs stay as they are afterwards.
 */
#include "engine/device/files.h"
#include "game/flow/state_game.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/player/game_data.h"

namespace {

void UnlockPacksAsAWinDoes() {
  if (!NewPackController::HasPackToUnlock()) return;
  NewPackController::IncreaseLevelProgressUnlockPack();
  // Below the threshold just the counter has moved; the steps after this run when it is reached.
  if (NewPackController::GetLevelProgressUnlockPack() < NewPackController::LevelsToUnlockNewPack()) return;
  NewPackController::ResetLevelProgressUnlockPack();
  NewPackController::IncreaseTotalPackUnlocked();
  NewPackController::OnPackUnlock(GameData::GetCurrentLevel());
  // The total has already been raised, so total minus one is the index of the new pack: with 3
  // unlocked it is packNames[2].
  ObjectLoader::I()->UpDateTempTemplates(NewPackController::packNames.at(static_cast<size_t>(NewPackController::GetTotalPackUnlocked() - 1)));
}

}   // namespace

// For whoever balances levels: which tags the objects have that each of the next levels can draw from.
void StateGame::print1000levels() {
  constexpr int kLevels = 2000;
  if (!LevelDifficultyThemeContainer::UseLevelConfig) return;
  std::vector<ObjectTag> tags;
  for (const ObjectCategory tag : ValuesOf<ObjectCategory>()) tags.push_back(tag);
  for (const ObjectColor tag : ValuesOf<ObjectColor>()) tags.push_back(tag);
  std::vector<std::string> cells = {"Level", "Sum"};
  for (const ObjectTag& tag : tags) cells.push_back(ToText(tag));
  std::string text = Join(cells, ",") + "\n";

  for (int i = 0; i < kLevels; i++) {
    GameData::IncreaseLevel();
    UnlockPacksAsAWinDoes();
    std::map<ObjectTag, int> counts;
    int sum = 0;
    for (const auto& pool : {ObjectLoader::I()->Templates(), ObjectLoader::I()->TempTemplates()})
      for (const Shared<ObjectData>& object : pool) {
        // The sum counts tags, not objects: one object with two categories and one colour adds 3.
        for (const ObjectCategory tag : object->Category) counts[tag]++, sum++;
        for (const ObjectColor tag : object->Color) counts[tag]++, sum++;
      }
    cells = {ToText(GameData::GetCurrentLevel() + 1), ToText(sum)};
    // A tag that no object has is read as 0 here, so the row keeps the columns of the heading.
    for (const ObjectTag& tag : tags) cells.push_back(ToText(counts[tag]));
    text += Join(cells, ",") + "\n";
  }
  if (Files::Write("levelobject.csv", text))
    Log::Info("Processed text saved to: " + Files::Folder() + "/levelobject.csv");
  else
    Log::Error("levelobject.csv can't be written");
}
