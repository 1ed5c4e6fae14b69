/*
 * Tests the event host and its helpers: how events hear of the game, how rewards and stored state
 * travel, and how popups, sounds and made-up players behave. A recording event under the
 * cauldron's type appends a word for the calls it logs, so a test can compare their order as well
 * as their content. The fixture publishes a remote event list, then makes the host and adds that
 * event by hand. Several tests hang on exact waits, because state is written and popups are put
 * away with a delay.
 */
#include "engine/audio/audio_source.h"
#include "engine/device/files.h"
#include "game/core/sound/audio_system.h"
#include "game/events/game_event_extensions.h"
#include "game/player/game_data.h"
#include "tests/events/events_rig.h"

using namespace KVTGameEvent;

namespace {

// Writes down what it is told.
class RecordingEvent : public GameEvent {
  COMPONENT(RecordingEvent, GameEvent)

 public:
  const GameEventInfo& GameEventType() const override { return GameEventConstant::MAGIC_CAULDRON; }
  void FetchConfig() override { heard += "fetch "; }
  void SetData(const std::string& data) override { heard += "data<" + data + "> "; }
  std::string GetData() const override { return "state"; }
  void EnterHome(int count) override { heard += "home" + ToText(count) + " "; }
  void RefreshInHomeButton() override { heard += "button "; }
  bool IsEnableInHomeUI() const override { return true; }
  bool CheckAutoShow(int) override { return false; }
  // Reports a debt once: asking clears the flag, so the next question gets false.
  bool CheckRewardsOnButtonAtHome() override { return std::exchange(owesRewards, false); }
  void CompleteLevel(const ValueMap& parameters) override { heard += "won" + ToText(parameters.Count()) + " "; }
  // Elixir is the one item this event knows. It gets a sprite, if an empty one, and other ids get
  // null.
  Shared<Sprite> GetInternalItemSprite(const std::string& id) const override { return id == "Elixir" ? New<Sprite>(nullptr) : nullptr; }
  void IncreaseInternalItem(const std::string& id, int amount) override { heard += id + ToText(amount) + " "; }

  // Hands the text over and empties it, so each expectation covers only the calls since the
  // previous one.
  std::string Heard() { return std::exchange(heard, ""); }
  std::string heard;
  bool owesRewards = false;
};

class SamplePopup : public GameEventPopup {
  COMPONENT(SamplePopup, GameEventPopup)

 public:
  // The popup is kept after use, so the test can find the same window again after hiding it.
  bool AutoDestroyAfterUse() const override { return false; }
};

class GameEventsTest : public EventsRig {
 public:
  void SetUp() override {
    EventsRig::SetUp();
    // Publishing alone tells the event nothing; it hears "fetch" when a test calls FetchConfig.
    Publish(R"({"GameEvent":{"events":[{"key":"A","type":"a"}]}})");
    WriteAsset("vormelgameevent_VariantPrefabs/GE_Popup_Variant.xml", R"(<SamplePopup name="SamplePopup" rect="center 0 0 10 10"/>)");
    host = MakeHost();
    event = Node::Make("Event")->Add<RecordingEvent>();
    host->AddEvent(event);
  }
  Ref<GameEventManager> host;
  Ref<RecordingEvent> event;
};

}   // namespace
DESCRIBE(RecordingEvent)
DESCRIBE(SamplePopup)

TEST_F(GameEventsTest, EventsHearOfTheGameOnceTheirListIsThere) {
  // Before the list is fetched, a won level is dropped and entering home only refreshes the
  // button. The fetch then delivers the latest count alone: home2, not home1 and home2.
  GameEventManager::OnCompleteLevel({{"magiccauldron", 1}});
  GameEventManager::OnEnterHome(1);
  GameEventManager::OnEnterHome(2);
  EXPECT_EQ(event->Heard(), "button button ");
  GameEventManager::FetchConfig();
  EXPECT_EQ(event->Heard(), "fetch home2 ");
  GameEventManager::OnCompleteLevel({{"magiccauldron", 1}});
  GameEventManager::OnEnterHome(3);
  EXPECT_EQ(event->Heard(), "won1 home3 ");

  Publish("{}");   // an empty list leaves the old one
  GameEventManager::FetchConfig();
  EXPECT_EQ(event->Heard(), "");
  EXPECT_TRUE(host->Config);
  EXPECT_EQ(GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON), event);
  EXPECT_FALSE(GameEventManager::GetGameEvent(GameEventConstant::TOURNAMENT));
  // Deleting reaches the event as SetData with an empty text.
  GameEventManager::DeteteAllGameEventData();
  EXPECT_EQ(event->Heard(), "data<> ");
}

TEST_F(GameEventsTest, RewardsAtHomeComeOneAfterTheOther) {
  int done = 0;
  // With nothing owed the callback runs at once. With a debt it is held back until the event
  // reports that its rewards were shown.
  host->CheckRewardsOnButtonAtHome([&] { done++; });
  EXPECT_EQ(done, 1);
  event->owesRewards = true;
  host->CheckRewardsOnButtonAtHome([&] { done++; });
  EXPECT_EQ(done, 1);
  GameEventExtensions::CompletedShowRewardsOnButtonAtHome(event);
  EXPECT_EQ(done, 2);
}

TEST_F(GameEventsTest, RewardsReachTheGameAndTheEventThatOwnsThem) {
  EXPECT_EQ(GameEventExtensions::GetCurrentLevel(event), 1);
  const int coins = GameData::GetCoin();
  // Lower-case codes count here too: coin 50 and c 5 make 55, and C with 0 adds nothing. Elixir is
  // no reward of the game itself and goes to the event.
  GameEventExtensions::OnGetRewards({{"coin", 50}, {"c", 5}, {"C", 0}, {"h", 2}, {"STime", 30}, {"Elixir", 3}, {"H", -3}});
  EXPECT_EQ(GameData::GetCoin(), coins + 55);
  EXPECT_EQ(event->Heard(), "Elixir3 ");
}

TEST_F(GameEventsTest, StateFilesAreWrittenTogether) {
  constexpr const char* kFile = "GameEventSystem/magiccauldron.json";
  const auto& state = *event->PlayerPrefs();
  EXPECT_EQ(state.GetInt("wins", 7), 7);
  Run(0.5);
  EXPECT_FALSE(Files::Exists(kFile)) << "reading writes nothing";

  state.SetString("a", "1");
  // Each change starts the delay of 0.2 s again. With changes at 0 and 0.15 s, the file is still
  // missing at 0.3 s and there at 0.4 s.
  Run(0.15);
  state.SetLong("wins", 4294967297);
  state.DeleteKey("none");
  Run(0.15);
  EXPECT_FALSE(Files::Exists(kFile));
  Run(0.1);
  EXPECT_EQ(Files::Read(kFile), R"({"a":"1","wins":4294967297})");
  // 4294967297 is 2 to the power of 32, plus 1, so an int keeps only the low 32 bits and gives 1.
  // The text form below keeps the whole number.
  EXPECT_EQ(state.GetInt("wins"), 1);
  EXPECT_EQ(state.GetString("wins"), "4294967297");
  // The text "1" can be read as a number, so the default 5 isn't used.
  EXPECT_EQ(state.GetLong("a", 5), 1);

  const DateTime now = Time::Now();
  state.SetDateTime("date", now);
  state.SetFloat("share", 0.1f);
  // The delayed write isn't due yet, so both values survive only if the end of the game writes
  // what is pending.
  Restart();   // before 0.2 s have passed
  const auto after = GameEventPlayerPrefsManager::Get(GameEventConstant::MAGIC_CAULDRON);
  EXPECT_EQ(after->GetDateTime("date"), now);
  EXPECT_EQ(after->GetFloat("share"), 0.1f);
  after->DeleteAll();
  Run(0.3);
  // Deleting leaves an empty object in the file instead of removing it.
  EXPECT_EQ(Files::Read(kFile), "{}");
}

TEST_F(GameEventsTest, PopupsShowAboveEachOtherAndAreUsedAgain) {
  int shown = 0, hidden = 0;
  const auto popups = Node::Make("Popups")->Add<GameEventPopupManager>();
  popups->ShowGameEventPopup.Add([&] { shown++; });
  popups->HideGameEventPopup.Add([&] { hidden++; });

  event->Show();
  Run(0.1);
  const auto window = popups->GetNode()->TryGetBelow<SamplePopup>();
  ASSERT_TRUE(window);
  EXPECT_TRUE(window->IsPresenting());
  GameEventExtensions::HidePopup(event);
  EXPECT_FALSE(window->IsPresenting());
  Run(0.5);
  // Showing again has to cancel the putting away: a second later the same window is still active,
  // and the child count of 1 shows that no second one was made.
  event->Show();   // before it was put away
  Run(1);
  EXPECT_TRUE(window->IsActive());
  EXPECT_TRUE(window->IsPresenting());
  EXPECT_EQ(popups->GetNode()->ChildCount(), 1);
  GameEventExtensions::HideAllPopups(event);
  GameEventExtensions::HideAllPopups(event);
  Run(1.5);
  EXPECT_FALSE(window->IsActive());
  EXPECT_EQ(shown, 2);
  // One HidePopup and two HideAllPopups make 3. The last is counted although the popup was hiding
  // already.
  EXPECT_EQ(hidden, 3);
}

TEST_F(GameEventsTest, SoundsLoopOnceAndLeaveThePoolWhole) {
  AudioSystem::Init();
  GameEventAudioManager player({{{"Ping", "Button2", 0.5f}}}, true);
  player.PlaySound("Ping", true);
  // A looped sound has one source however often it is asked for, and the single play adds its own,
  // so three calls leave two.
  player.PlaySound("Ping", true);
  player.PlaySound("Ping");
  EXPECT_EQ(Scene::FindAll<AudioSource>().size(), 2u);
  player.StopSound("Ping");
  // The pool must not hand out a source that StopSound destroyed, neither right away nor a moment
  // later.
  EXPECT_TRUE(AudioSystem::playEffect("Button2")) << "though its sources were just destroyed";
  Run(0.1);
  EXPECT_TRUE(AudioSystem::playEffect("Button2"));
  player.PlaySound("Pong");
  ExpectLogged("PlaySound Pong not found");
}

TEST_F(GameEventsTest, PlayersMadeOfCodeHaveNamesAndCountries) {
  EXPECT_EQ(GESocial_Adapter::FakeNames().size(), 4945u);
  EXPECT_EQ(GESocial_Adapter::FakeNames()[1], "Aarika ");
  EXPECT_EQ(GESocial_Adapter::FakeNames().back(), "Zuzana");
  EXPECT_EQ(GESocial_Adapter::FakeCountries().size(), 180u);
  EXPECT_EQ(GESocial_Adapter::FakeCountries()[82], "XK");
  EXPECT_TRUE(GESocial_Adapter::GetFakeUsers(-1).empty());

  std::set<std::string> names;
  // More users are asked for than there are names. The set drops doubles, so its size shows that
  // as many different names appear as the list is long.
  GameEventSocialManager::GetAroundUsers("", 5000, [&](IGameEventSocialManager::Users users) {
    for (const ValueMap& user : users) names.insert(user.Get("displayName").Text());
  });
  EXPECT_EQ(names.size(), 4945u);
  EXPECT_EQ(GameEventSocialManager::GetCurrentUser().Get("country").Text(), "English");
}
