/*
 * Answers false for any ad and sets `parameters` to null.
 */
#include "game/ads/ad_parameter_strategy_resolver.h"

bool AdParameterStrategyResolver::TryCreateParameters(const Value&, ValueMap& parameters) {
  parameters = nullptr;
  return false;
}
