#include "game/meta/weekly_challenge/booster_data_handler.h"

DESCRIBE(BoosterName, FIELDS(fullName, abbreviatedName))
DESCRIBE(BoosterData, FIELDS(boosterName))
DESCRIBE(ActionAmountBoosterData, FIELDS(boosterName, amount))
DESCRIBE(BoosterDataHandler, FIELDS(boosterData))

const BoosterData* BoosterDataHandler::GetBoosterData(const std::string& fullName) const {
  const int index = boosterData.FindIndex([&](const BoosterData& data) { return data.boosterName.fullName == fullName; });
  return index < 0 ? nullptr : &boosterData[index];
}
