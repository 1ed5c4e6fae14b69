/*
 * Sorts objects by rarity, shape, colour and category, and lets one ObjectTag carry a value from
 * whichever of the four enums is asked for. The variant remembers which enum it holds, so tags
 * with equal numbers from different enums stay unequal.
 */
#pragma once

#include <variant>

#include "engine/base/base.h"

ENUM(ObjectRarity, Normal, Rare, Epic, Legendary)
ENUM(ObjectShape, Tall, Null)
ENUM(ObjectColor, Hot, LightYellow, Yellow, Orange, LightBrown, Brown, Red, Pink, Cold, Purple, Blue, LightBlue, JadeBlue, Green, Neutral, Gray,
     White, Black, Blacknwhite, Rainbow, Whitenpink, Whitencold, Pinknpurple, OtherColor, Blackpink, GreenOrangeYellow, BlueRed, PinkGreen,
     YellowGreen, YellowGreenPur, BrownYellow, PinkYellowBlue, GreenBrown, BrownWhite, RedWhite, WhiteRedYellow, YellowWhitePink, RedBlueYellow,
     Mixcolor, Null)
ENUM(ObjectCategory, Words, Animal, Fruit, Transport, School, Toy, Household, Ancient, Food, Drink, Furniture, Kitchen, Music, Gift, Clothes, Nature,
     OtherCategory, Sport, Halloween, Summertime, Breakfast, Shopping, Baking, Space, Sea, Ad1, Ad2, Ad3, Ad4, Ad5, Ad6, Ad7, Ad8, Ad9, Ad11, Dino,
     Dragon, Fish, Bird, Christmas, Egg, Travel, Snacks, Flower, Random, Null)

// What kinds can be asked for by. Colour 17 is another tag than category 17.
using ObjectTag = std::variant<ObjectCategory, ObjectColor, ObjectRarity, ObjectShape>;

// The generic lambda is compiled once per alternative, so an enum added to ObjectTag needs a
// ToText of its own.
inline std::string ToText(const ObjectTag& tag) {
  return std::visit([](auto value) { return ToText(value); }, tag);
}
