#pragma once

#include "engine/base/base.h"
#include "engine/time/routine.h"

// Waits and fixed values that many features share.
class Constant {
 public:
  // ---------------------------------------------------------------- waits for routines
  inline static const Wait wait10ms = Seconds(0.01), wait100ms = Seconds(0.1), wait150ms = Seconds(0.15), wait200ms = Seconds(0.2),
                           wait250ms = Seconds(0.25), wait300ms = Seconds(0.3), wait500ms = Seconds(0.5), wait750ms = Seconds(0.75),
                           wait1000ms = Seconds(1), wait30000ms = Seconds(30);
  inline static const Wait waitBetweenSpawnObjects = Seconds(0.0015);

  // ---------------------------------------------------------------- the screen
  static float RatioScale();   // its width for its height beside that of a 9:16 phone: below 1 for taller ones. Taken at the first use.
  inline static const Vec3 CenterVector{0, 0, 1};
  static constexpr float DEFAULT_UI_ANIMATION_DURATION = 0.4f, DEFAULT_BACKGROUND_OPACITY = 0.8f;
  static constexpr float SETTING_ANIM_IN_DURATION = 0.6f, SETTIMG_ANIM_OUT_DURATION = 0.3f;

  // ---------------------------------------------------------------- levels and chests
  inline static Static<int> STAR_CHEST_REWARD_TIME{1000};   // stars that fill the star chest
  static constexpr int LEVEL_CHEST_REWARD_TIME = 5;         // and levels that fill the other one
  static constexpr int COMPLETE_LEVEL_REWARD = 15, MUNLTIPLE_REWARD_TIME = 3;
  static constexpr int MaxCellOnTray = 8;
  static constexpr int DRAGABLE_LAYER_INDEX = 9;
  static constexpr const char* DRAGABLE_TAG = "Dragable";

  // ---------------------------------------------------------------- what packages and videos give
  static constexpr int BEGINNER_COIN = 200, MASTER_COIN = 500, SUPER_COIN = 1000, MEGA_COIN = 2000, GIANT_COIN = 4000, LEGEND_COIN = 8000,
                       HAPPY_COIN = 300;
  static constexpr int BEGINNER_BOOSTER = 5, MASTER_BOOSTER = 5, SUPER_BOOSTER = 10, MEGA_BOOSTER = 20, GIANT_BOOSTER = 40, LEGEND_BOOSTER = 80,
                       HAPPY_BOOSTER = 5;
  static constexpr int PACK1_COIN = 150, PACK2_COIN = 500, PACK3_COIN = 1000, PACK4_COIN = 2000, PACK5_COIN = 4000, PACK6_COIN = 8000;
  static constexpr int FREE_COIN = 10, VIDEO_COIN = 10, VIDEO_COIN_PER_DAY = 10;

  // ---------------------------------------------------------------- names
  static constexpr const char* KeyMissionPass = "ClassicMissionPass";
  inline static const std::vector<std::string> DailyRewardWillShowAfterCloseScreens = {"PiggyBank", "QuinPass", "StateSpecialOffer",
                                                                                       "StateEventOffer", "DailyOffer"};
  // What the stores know the game by. {0} in a link is the app's id there.
  static constexpr const char* LevelLeaderboardId = "quinberry.levels";
  static constexpr const char* AndroidRatingLink = "https://play.google.com/store/apps/details?id={0}";
  static constexpr const char* IosRatingLink = "https://apps.apple.com/app/id{0}?action=write-review";
  static constexpr const char* IosAppId = "1000000000";
  static constexpr int SplashSceneIndex = 0, AttSceneIndex = 1, MainSceneIndex = 2;
};
