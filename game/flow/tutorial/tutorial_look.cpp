/*
 * Turns a tutorial item into the text and layout values for the overlay. Fields that a case leaves
 * out keep the defaults of the struct, and these carry meaning, such as no hand or no window. Main
 * and FirstTimeContinue also depend on static state elsewhere, so that state has to be set before
 * Of is called.
 */
#include "game/flow/tutorial/tutorial_look.h"

#include "game/flow/level_end/state_time_up.h"
#include "game/flow/tutorial/panel_tutorial_extension.h"

TutorialLook TutorialLook::Of(TutorialItem item) {
  switch (item) {
    // An empty Vec3 still fills the optional: the hand is shown, just not turned. Leaving the
    // field out would remove it.
    case TutorialItem::HiddenObject:
      return {.text = "Tap to reveal the <style=\"Tutorial\">mysterious</style> object",
              .size = 58.77f,
              .message = {0, -250},
              .isCentred = true,
              .hand = Vec3(),
              .window = Window{.size = {350, 350}}};
    case TutorialItem::Hint:
      return {.text = "<style=\"Tutorial\">LIGHT BULB</style> auto-matches 3 same objects!",
              .size = 54,
              .message = {440, 210},
              .isCentred = true,
              .hand = Vec3(0, 0, 4.4f),
              .handAt = {25, 0}};
    // The half turn about y mirrors the hand, and handAt.x changes sign with it: -25 here against
    // 25 for Hint. Both have to be changed together. The message is not centred, so its offset
    // counts from the target.
    case TutorialItem::Freeze:
      return {.text = "<style=\"Tutorial\">SNOWFLAKE</style> stop the timer in 10 seconds!",
              .size = 54.9f,
              .message = {-440, 210},
              .hand = Vec3(0, 180, 4.4f),
              .handAt = {-25, 0}};
    case TutorialItem::Theme:
      return {.text = "Tap to switch <style=\"Tutorial\">LIGHT/DARK</style> mode!",
              .size = 61.52f,
              .message = {-370, -210},
              .hand = Vec3(0, 180, -2.55f),
              .handAt = {-5, -5}};
    case TutorialItem::ExtraBox:
      return {.text = "<style=\"Tutorial\">Extra Box</style> adds a box to tray!",
              .size = 52.29f,
              .message = {-140, -250},
              .isCentred = true,
              .hand = Vec3(0, 180, 4.4f),
              .handAt = {-25, -25}};
    // No size is given, so it stays at -1 and the font size of the template applies.
    case TutorialItem::Magnet:
      return {.text = "<style=\"Tutorial\">MAGNET</style> collects 5 triples!",
              .message = {100, -250},
              .isCentred = true,
              .hand = Vec3(0, 0, 4.4f),
              .handAt = {25, -25}};
    case TutorialItem::ExtraTime:
      return {.text = "<style=\"Tutorial\">Extra Time</style> adds 60 seconds to the timer!",
              .size = 52.29f,
              .message = {-140, -250},
              .isCentred = true,
              .hand = Vec3(0, 0, 4.4f),
              .handAt = {25, -25}};
    // Without a hand there is nothing to tap, so the button is what ends this one. With no window
    // either, the clock itself is lifted above the veil.
    case TutorialItem::Timer:
      return {
          .text = "Match all objects before the <style=\"Tutorial\">Timer</style> is over!", .size = 51.87f, .hasButton = true, .message = {0, -230}};
    case TutorialItem::Ufo:
      return {
          .text = "<style=\"Tutorial\">UFO RUSH</style> has started!\nWin levels on your first try to start\nthe next levels with energy boosters!",
          .size = 41.59f,
          .hasButton = true,
          .message = {0, -330},
          .window = Window{.at = {0, 85}, .size = {804.2f, 527}}};
    // The phase is read at the moment of the call, so one item gives different looks as the first
    // level goes on.
    case TutorialItem::Main:
      switch (PanelTutorialExtension::CurrentPhase) {
        // Message and window each have their own isCentred, and both are set here; the hand alone
        // has no such switch.
        case 1:
          return {.text = "Tap <style=\"Tutorial\">three</style> identical objects to match!",
                  .size = 50.59f,
                  .message = {0, 300},
                  .isCentred = true,
                  .hand = Vec3(0, 0, -10.4f),
                  .window = Window{.size = {850, 350}, .isCentred = true}};
        case 2:   // the player is free, and must see the toys
          return {.text = "Match all objects to win the level!", .size = 55.59f, .message = {0, 450}, .isCentred = true, .veil = 0};
        // A phase outside 1 and 2 gets no text and a clear veil, but still a hand.
        default: return {.isCentred = true, .hand = Vec3(), .veil = 0};
      }
    case TutorialItem::FirstTimeContinue: {
      // Read once so that text and size agree. When time is up the text is "Get extra 60 seconds
      // and", a break and "continue to play the level!" at 66.44; otherwise the longer text about
      // the bar is set at 57.44 to make room.
      const bool isTimeUp = StateTimeUp::IsTimeUp;
      return {.text = std::string(isTimeUp ? "Get extra 60 seconds and\n" : "Remove all items from the bar\nand ") + "continue to play the level!",
              .size = isTimeUp ? 66.44f : 57.44f,
              .message = {0, -350},
              .hand = Vec3(0, 180, -45.39f),
              .handAt = {-250, 0},
              .window = Window{.at = {0, 392}, .size = {1010, 1060}}};   // the whole panel
    }
    // The window has no offset of its own and so lies on the target, while the message stands up
    // and to the right of it.
    case TutorialItem::ComboBooster:
      return {.text = "Generate Boosters by making\nat least 5 Combos!",
              .size = 50.59f,
              .hasButton = true,
              .message = {300, 310},
              .window = Window{.size = {300, 300}}};
    case TutorialItem::TagHardLevel:
      return {.text = "Win the level on your first try\n to multiply your rewards!",
              .size = 50,
              .hasButton = true,
              .message = {250, -500},
              .window = Window{.at = {0, -130}, .size = {500, 500}}};
    case TutorialItem::WarningTray:
      return {.text = "Keep a few slots free to avoid losing!",
              .size = 51.87f,
              .hasButton = true,
              .message = {0, 230},
              .window = Window{.at = {0, -6}, .size = {1200, 320}}};
    case TutorialItem::Shuffle:
      return {.text = "<style=\"Tutorial\">SHUFFLE</style> all objects on the game board!",
              .size = 54,
              .message = {440, 210},
              .isCentred = true,
              .hand = Vec3(0, 180, 4.4f),
              .handAt = {-25, 0}};
    // The text has two lines and sits higher than that of Shuffle, at 400 instead of 210. The veil
    // of 0.8 is thinner than the default 0.98 and lets more of the board show through.
    case TutorialItem::Undo:
      return {.text = "<style=\"Tutorial\">UNDO</style> removes the last item\nfrom the tray!",
              .size = 54,
              .message = {440, 400},
              .isCentred = true,
              .hand = Vec3(0, 180, 4.4f),
              .handAt = {-25, 0},
              .veil = 0.8f};
    // Leaves the switch for the default look: no text, no hand and no window, but the default
    // veil.
    case TutorialItem::None_: break;
  }
  return {};
}
