#pragma once

#include "game/meta/space_mission/season/space_mission_records.h"

// The race draws for itself: however often it is looked at, the levels stay as their seed has them.
Random& RaceRandom();

// Who races against the player: a name and a face for each, nobody twice, and nobody of the last stage while there are others.
AiRacerInfoDto AiRacerNameProcessor(int count, const List<std::string>& names, int avatars, const std::string& player,
                                    const AiRacerInfoDto& lastStage);
