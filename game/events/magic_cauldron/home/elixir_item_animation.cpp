/*
 * Gives WonItemAnimation what is special to elixirs: the amount of the last win, and a burst on
 * the cauldron's button at landing.
 */
#include "game/events/magic_cauldron/home/elixir_item_animation.h"

#include "game/events/magic_cauldron/home/magic_cauldron_btn_sync_to_game.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(ElixirItemAnimation, FIELDS(_GEMagicCauldronButton))

int ElixirItemAnimation::GetValue() {
  // Kept because the home button resets the event's parameters right after starting the animation.
  _param = MagicCauldronGameEvent::Instance()->CurrencyParam();
  return _param ? _param->CurrencyReceived : 0;
}

void ElixirItemAnimation::PlayTestFunction() {
  itemToAdd = 5;
  PlayItemAnimation();
}

void ElixirItemAnimation::Landed(int) { SpawnParticle(_GEMagicCauldronButton->GetNode()->Position()); }

}   // namespace KVTGameEvent::MagicCauldron
