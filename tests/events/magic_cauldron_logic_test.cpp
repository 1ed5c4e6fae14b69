/*
 * Runs the puzzle rules and the stored record of the cauldron without a board. Clicks move elixirs
 * from land to tray and pay for them; once the row is full, the logic judges it step by step and
 * reports through callbacks, ending in solved or another try. The fixture writes these callbacks
 * with their times into one string and does the board's part of putting back on land what isn't
 * right. Start or Bind has to run before Place, as they give the logic its config and data.
 */
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/season/magic_cauldron_config_asset.h"
#include "tests/rig/rig.h"

using namespace KVTGameEvent::MagicCauldron;

namespace {

// The puzzle alone: `heard` is what a board would show, with the time since the row was full.
class CauldronRulesTest : public Rig {
 public:
  void Start(int kinds, int elixirs = 100) {
    data->CountCurrency = elixirs;
    data->SeasonData.StageDict.Set(0, kinds);
    config->_listLevel.resize(15);
    Bind();
  }
  // The callbacks are set before Init, so a check that goes on from loaded data is heard from its
  // first step.
  void Bind() {
    logic.OnFixed = [this](EItemType) { Hear("right"); };
    logic.OnBroken = [this](EItemType) { Hear("wrong"); };
    logic.OnNewTray = [this] {   // as the board does: what isn't right waits on land again
      Hear("again");
      Elixirs movable;
      for (const EItemType kind : logic.ListCurrentType())
        if (std::find(data->ListFixed.begin(), data->ListFixed.end(), kind) == data->ListFixed.end()) movable.push_back(kind);
      logic.RefreshListOnLand(movable);
    };
    logic.OnMatched = [this] { Hear("solved"); };
    logic.OnChoseOldOrder = [this] { Hear("tried before"); };
    logic.Init(config, data);
  }
  void Place(const Elixirs& order) {   // what is fixed stands there already
    // The land is searched anew for each kind, as it is after the click before. Kinds that aren't
    // there are skipped, so a row can be given whole even if part of it is fixed.
    for (const EItemType kind : order)
      if (const auto at = std::find(data->ListOnLand.begin(), data->ListOnLand.end(), kind); at != data->ListOnLand.end())
        logic.ClickStateOnLand(static_cast<int>(at - data->ListOnLand.begin()));
    // The zero point of the times in heard lies 0.4 s after the last click.
    full = Time::Unscaled() + 0.4;
  }
  // Forgets what was heard earlier. The wait covers the longest check expected here, 0.4 + 1.3 s
  // for four unjudged elixirs.
  std::string Judge() {
    heard.clear();
    Run(2.2);
    return heard;
  }
  Elixirs Swapped(size_t a, size_t b) const {
    Elixirs order = data->ListItemResult;
    std::swap(order[a], order[b]);
    return order;
  }

  Shared<MagicCauldronData> data = New<MagicCauldronData>();
  Shared<MagicCauldronConfigAsset> config = New<MagicCauldronConfigAsset>();
  MagicCauldronLogic logic;

 private:
  // Cuts the time to tenths. The 0.01 guards against rounding just below a step: 0.2999 s gives
  // floor(2.999 + 0.01) / 10 = 0.3, not 0.2. What comes before the zero point shows as 0.0.
  void Hear(const char* what) { heard += Format("{0:0.0} {1}; ", std::max(0.0, std::floor((Time::Unscaled() - full) * 10 + 0.01) / 10), what); }
  std::string heard;
  double full = 0;
};

}   // namespace

TEST_F(CauldronRulesTest, RightOnesStayAndTheRestComesBack) {
  Start(4, 20);
  const Elixirs first = Swapped(0, 2);
  Place(first);
  EXPECT_EQ(data->CountCurrency, 16);
  // Places are judged 0.1 s apart, and the outcome follows 1 s after the last: 0.3 + 1 = 1.3.
  EXPECT_EQ(Judge(), "0.0 wrong; 0.1 right; 0.2 wrong; 0.3 right; 1.3 again; ");
  EXPECT_EQ(std::count(data->ListOnTray.begin(), data->ListOnTray.end(), EItemType::EMPTY), 2);
  EXPECT_TRUE(data->IsBoardSound());

  // The two that came back return to their old places, which makes a row that was tried already.
  // It isn't judged again, and the list of old orders stays at one.
  Place(first);
  EXPECT_EQ(Judge(), "0.0 tried before; ");
  EXPECT_EQ(data->ListOldOrder.Count(), 1);
  // The fixture puts nothing back after "tried before", so the test does it before the next row.
  logic.RefreshListOnLand({first[0], first[2]});

  Place(data->ListItemResult);
  EXPECT_EQ(Judge(), "0.0 right; 0.1 right; 1.2 solved; ") << "what was right before takes no time";
  EXPECT_TRUE(data->ListOldOrder.Empty());
}

TEST_F(CauldronRulesTest, AnElixirIsPaidWhenPlacedAndGivenBack) {
  Start(3, 4);
  logic.ClickStateOnLand(1);
  logic.ClickStateOnLand(1);   // a second tap on what still has to fly
  EXPECT_EQ(data->CountCurrency, 3);
  // The elixir from land index 1 went to the first empty place, so it is taken back from tray
  // index 0, and its price returns.
  logic.ClickStateOnTray(0);
  EXPECT_EQ(data->CountCurrency, 4);
  EXPECT_EQ(data->ListOnTray, Elixirs(3, EItemType::EMPTY));
}

// The app may end at any moment of the check: the row is then judged again, and a solved one is paid.
TEST_F(CauldronRulesTest, AnInterruptedCheckGoesOn) {
  // Three elixirs are judged at 0.4, 0.5 and 0.6 s and the outcome comes a second later. The
  // moments thus fall before the check, within it, after the last verdict and in the pause before
  // the outcome.
  for (const double after : {0.1, 0.45, 0.65, 1.2}) {
    for (const bool isRight : {true, false}) {
      data = New<MagicCauldronData>();
      logic.CleanCachedData();
      Start(3);
      Place(isRight ? data->ListItemResult : Swapped(0, 1));
      Run(after);
      // Goes through text and back as a save and a new start would; the logic's cached state is
      // dropped before the copy is bound.
      data = New<MagicCauldronData>(*MagicCauldronData::FromText(data->ToText()));
      logic.CleanCachedData();
      Bind();
      // Judge forgets what these 2 s brought, so the outcome is expected between 2 and 4.2 s after
      // Bind.
      Run(2);
      const std::string end = Judge();
      EXPECT_TRUE(Contains(end, isRight ? "solved" : "again")) << after << ": " << end;
      EXPECT_TRUE(data->IsBoardSound());
    }
  }
}

TEST_F(CauldronRulesTest, TheStoredTextKeepsItsForm) {
  MagicCauldronData record;
  // The whole text is compared, so a renamed, moved or newly added field fails here, as does a
  // changed default such as -1 for the season.
  EXPECT_EQ(record.ToText(),
            R"({"CountCurrency":0,"CurrentLevel":0,"ListItemResult":[],"ListOldOrder":null,"ListOnLand":[],"ListOnTray":[],"ListFixed":[],)"
            R"("IsInitialized":false,"SeasonData":{"LevelRequired":0,"SeasonStartDate":"0001-01-01T00:00:00","SeasonEndDate":"0001-01-01T00:00:00",)"
            R"("Key":"","CurrentSeason":-1,"IsEnable":false,"GrandReward":[],"RewardDict":{},"StageDict":{}},"OpenLastChance":false,)"
            R"("ClaimGrandReward":false,"IsCompleteEvent":false,"IsEventAvailable":false})");
  // Damaged text gives null and not a default record, so a caller can tell the two apart.
  for (const char* damaged : {"", "null", "[1]", "{\"CountCurrency\":"}) EXPECT_FALSE(MagicCauldronData::FromText(damaged)) << damaged;

  Start(5);
  const auto read = MagicCauldronData::FromText(data->ToText());
  ASSERT_TRUE(read);
  EXPECT_EQ(read->ListItemResult, data->ListItemResult);
  EXPECT_EQ(read->SeasonData.StageDict.Get(0), 5);
  EXPECT_TRUE(read->IsBoardSound());
}
