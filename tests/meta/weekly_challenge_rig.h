/*
 * Lets a test write the weekly challenge's remote configuration, start the game on a chosen level
 * and read back what was stored or is on screen. SetUp writes the default configuration but starts
 * nothing, so a test may call Publish again with its own before StartGame.
 */
#pragma once

#include "engine/device/files.h"
#include "engine/device/store.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

// The whole game, with a weekly challenge of three steps: 5 toys for 100 coins, 10 for two hints, 20 for half an hour of double toys.
class WeeklyChallengeRig : public Rig {
 protected:
  static constexpr const char* kProgress = "weekly_challenge_current_progress_data";
  static constexpr const char* kLoop = R"("startDate":"2026-01-05","endDate":"","loop":{"type":"day","value":7,"delay":0})";

  void SetUp() override {
    Rig::SetUp();
    Publish();
  }
  // Each argument is a raw piece of JSON pasted into the text, so schedule and firstReward are
  // members without braces or an outer comma.
  static void Publish(const std::string& schedule = kLoop, const std::string& objects = "[1,3]",
                      const std::string& firstReward = R"("reward":100,"type":"C")") {
    ASSERT_TRUE(Files::Write("remote_config.json",
                             R"({"GameEvent":{"events":[{"key":"WeeklyChallenge","type":"collectobject"}]},"WeeklyChallenge":{"enable":true,)" +
                                 schedule + R"(,"Objects":)" + objects + R"(,"Checkpoints":[{"name":1,"mission":5,)" + firstReward +
                                 R"(},{"name":2,"mission":10,"reward":2,"type":"H"},{"name":3,"mission":20,"reward":30,"type":"OTime"}]}})"));
  }
  // Levels count from 1 here but are stored from 0, so 30 stores 29. The tutorials are marked as
  // shown before the scene loads.
  void StartGame(int level, double seconds = 4) {   // as players count
    GameData::SetCurrentLevel(level - 1);
    KeepHomeQuiet();
    for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
    Scene::Load(0);
    Run(seconds);
  }
  static Ref<WeeklyChallengeManager> Challenge() { return WeeklyChallengeManager::I(); }
  static Value Stored(const char* key) { return Json::Parse(Store::GetText(kProgress))[key]; }
  // A missing node and a hidden one both give null.
  static Ref<Node> Visible(const std::string& path) {
    const Ref<Node> node = Scene::TryFind(path);
    return node && node->IsActive() ? node : nullptr;
  }
};
