/*
 * Registers a rule under "events" that turns each won level into a parameter for the cauldron,
 * made from its difficulty and multiplier.
 */
#include "game/events/game_event_manager.h"
#include "game/events/magic_cauldron/season/magic_cauldron_currency_param.h"
#include "game/levels/level_rule.h"

using KVTGameEvent::GameEventConstant, KVTGameEvent::GameEventManager;

static const Registry<LevelRule>::Entry kEvents("events", {.OnWon = [](const LevelRule::Won& level) {
                                                  // GEButtonMagicCauldron::CompleteLevel looks for
                                                  // this very key and reads the value as the same
                                                  // Shared type, so the two must change together.
                                                  GameEventManager::OnCompleteLevel(
                                                      {{GameEventConstant::MAGIC_CAULDRON.Id,
                                                        Value(Shared<MagicCauldronCurrencyParam>(
                                                            New<MagicCauldronCurrencyParam>(level.difficulty, level.multiplier)))}});
                                                }});
