/*
 * Shows events inside the running game, with the cauldron as the sample event. The popup state
 * GameEventSystem has to stay while the event presents something and leave once nothing is left,
 * whether its popups are hidden, replaced or covered by another one. The other tests buy through
 * an event's button and check that the vibration setting governs the haptics of events.
 */
#include "engine/audio/haptics.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/events/game_event_extensions.h"
#include "game/events/state_game_event_system.h"
#include "tests/board/board_rig.h"
#include "tests/home/quiet_home.h"

using namespace KVTGameEvent;

// How scheduled events show and sell, with the whole game around them.
class EventScreenTest : public BoardRig {
 protected:
  void SetUp() override {
    BoardRig::SetUp();
    KeepHomeQuiet();
    StartGame(30);
    event = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON);
  }
  static bool IsOpen() { return StateManager::I()->IsPopupShowing("GameEventSystem"); }
  Ref<GameEvent> event;
};

TEST_F(EventScreenTest, ItIsThereWhileAnEventShowsSomething) {
  event->Show();
  Run(1);
  EXPECT_TRUE(IsOpen());
  Back();
  Run(1);
  EXPECT_TRUE(IsOpen()) << "an event closes its popups itself";

  StateManager::I()->StateGameEvent->ShowMessage("Not yet");
  // Hiding and showing follow each other without a frame between them, so the end of the first
  // popup must not take the state away from the second.
  GameEventExtensions::HidePopup(event);
  event->Show();   // one closes as the next one comes
  Run(2);
  EXPECT_TRUE(IsOpen());

  StateManager::I()->LoadPopup("Setting");   // above it
  Run(1);
  // Setting lies on top and must survive this. Once it exits, no popup may be left, so the covered
  // event state has to go too.
  GameEventExtensions::HideAllPopups(event);
  Run(1);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Setting"));
  StateManager::I()->ExitPopUp();
  Run(2);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(EventScreenTest, ItsButtonsSellAtTheStoresPrice) {
  // The success action switches the price node off, which is how the test sees that the purchase
  // was delivered.
  WriteAsset("sale.xml", R"(<Canvas name="Sale"><Image name="Buy" rect="center 0 0 300 100" with="Button KVTGameEvent.GameEventIAPButton"
    Id="MagicCauldronElixirs1" PriceText="Buy/Price" OnPurchaseSucceeded="Buy/Price.SetActive(no) "><Text name="Price"/></Image></Canvas>)");
  Run(1);   // the store answers
  Clone(Assets::Load<Node>("sale"))->SetName("Sale");
  Run(0.1);
  const auto price = Find<Text>("Sale/Buy/Price");
  EXPECT_EQ(price->GetText(), "$1.99");
  Find<GameEventIAPButton>("Sale/Buy")->OnBuyButtonClicked();
  Run(1);
  EXPECT_FALSE(price->IsActive()) << "what it sells was given";
}

TEST_F(EventScreenTest, TheyReachTheHandWhileVibrationIsOn) {
  // Discards what was played before. Taking empties the record, so the last check sees only
  // whether the heavy impact was played.
  Haptics::TakePlayed();
  GameEventVibrateManager::TriggerMediumImpact();
  EXPECT_EQ(Haptics::TakePlayed(), std::vector{HapticKind::MediumImpact});
  VormelLibs::Vibrate::VibrateManager::SetIsViBrate(false);
  GameEventVibrateManager::TriggerHeavyImpact();
  EXPECT_TRUE(Haptics::TakePlayed().empty());
}
