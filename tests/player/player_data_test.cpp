/*
 * Exercises the stored player state through GameData and PlayerDataManager, then the two kinds of
 * singleton. What goes in by the typed calls is read back either by them or under the raw keys of
 * Store, so the key names are pinned as well. The first test needs a store that holds nothing when
 * it starts.
 */
#include "engine/device/store.h"
#include "game/core/singletons.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/rig/rig.h"

namespace {

class PlayerDataTest : public Rig {};

class Maker : public SingletonComponent<Maker> {
  COMPONENT(Maker, Component)
};
DESCRIBE(Maker)

class Seeker : public SceneSingleton<Seeker> {
  COMPONENT(Seeker, Component)
};
DESCRIBE(Seeker)

}   // namespace

TEST_F(PlayerDataTest, AFreshInstallReadsItsDefaultsAndStoresNothing) {
  EXPECT_TRUE(GameData::GetIsSound());
  EXPECT_EQ(GameData::GetStarMultipleCount(), 3);
  EXPECT_TRUE(GameData::IsForceLoadOldSaveGame());
  EXPECT_TRUE(GameData::CanShowConfirmPanel());
  EXPECT_FALSE(GameData::IsMigratedDataToFirestore(static_cast<SignInType>(2)));
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::NearestLevelUnlockPack), -10);
  EXPECT_EQ(Json::Parse(PlayerDataManager::GetValue<std::string>(PlayerDataEnum::TestLevelDataGoodSort))["levelDatas"][8]["timeLimit"].Number(), 250);
  // Checked last on purpose: reading a default must not write it, so the getters above have to
  // leave no key behind.
  EXPECT_TRUE(Store::Keys().empty());
}

TEST_F(PlayerDataTest, CoinsMayBeOwedAndNeverWrap) {
  GameData::SetCoin(30);
  GameData::IncreaseCoin(-50, "X");
  // 30 - 50 = -20: the balance is not held at zero, unlike the counters further down.
  EXPECT_EQ(Store::GetInt("coin"), -20);
  EXPECT_EQ(Store::GetInt("CHANGE_COIN_VALUE"), 1);
  GameData::SetCoin(INT_MAX - 1);
  // INT_MAX - 1 + 5 does not fit an int, so the sum has to stop at the largest one.
  GameData::IncreaseCoin(5, "X");
  EXPECT_EQ(GameData::GetCoin(), INT_MAX);
}

TEST_F(PlayerDataTest, OnlyABoardThatCanBeRestoredCountsAsSavedGame) {
  struct Case {
    const char* text;
    bool saved;
  };
  for (const Case& c :
       {Case{"", false}, {"null", false}, {"{\"dragableObjs\":[]}", false}, {"{}", false}, {"{broken", false}, {"{\"dragableObjs\":[1]}", true}}) {
    GameData::SaveGame(c.text);
    EXPECT_EQ(GameData::HasSaveGame(), c.saved) << c.text;
  }
}

TEST_F(PlayerDataTest, CountersStopAtTheirEnds) {
  const auto entry = PlayerDataEnum::ContinueCount;
  const auto after = [&](int start, const std::function<void()>& change) {
    PlayerDataManager::SetValue<int>(entry, start);
    change();
    return PlayerDataManager::GetValue<int>(entry);
  };
  EXPECT_EQ(after(INT_MAX, [&] { PlayerDataManager::IncreaseValue(entry); }), INT_MAX);
  EXPECT_EQ(after(-5, [&] { PlayerDataManager::DecreaseValue(entry); }), 0);
  // 2147483640 + 10 would be 3 more than INT_MAX, which is 2147483647.
  EXPECT_EQ(after(2147483640, [&] { PlayerDataManager::AddValue(entry, 10); }), INT_MAX);
  EXPECT_EQ(after(5, [&] { PlayerDataManager::AddValue(entry, -20); }), 0);
  EXPECT_EQ(PlayerDataManager::GetPlayerPrefKey(PlayerDataEnum::RemainingLevelCategoryByNewPack), "PlayerDataRemainingLevelCategoryByNewPack");
}

TEST_F(PlayerDataTest, ManagersAreFoundOrMade) {
  const Ref<Maker> made = Maker::I();
  EXPECT_EQ(made->Name(), "[@Maker]");
  EXPECT_EQ(Maker::I(), made);
  DestroyNow(made->GetNode());
  EXPECT_NE(Maker::I(), made);

  // Unlike Maker, Seeker makes nothing: without an instance in the scene the result is null.
  EXPECT_FALSE(Seeker::I());
  const Ref<Seeker> a = Node::Make("a")->Add<Seeker>(), b = Node::Make("b")->Add<Seeker>();
  EXPECT_EQ(Seeker::I(), a);
  DestroyNow(a->GetNode());
  // The lookup must not hold on to the destroyed instance; the next one in the scene takes over.
  EXPECT_EQ(Seeker::I(), b);
}
