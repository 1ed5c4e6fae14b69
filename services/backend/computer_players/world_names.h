/*
 * Holds the material from which world_seed.cpp makes teams and people: two word lists that combine
 * into team names, lines for descriptions, and the codes of faces and frames with the level each
 * asks for. Names follow from the team's number by arithmetic, while mottos and looks are drawn by
 * chance. So the lengths of the word lists matter, and so does having looks that are open to
 * beginners.
 */
#pragma once

#include <array>

// What teams made of code are called, and what they say of themselves.
namespace World {

// MakeTeam takes the word at the team's number modulo the list's size: team 100 gets 100 % 48 = 4,
// "Golden".
inline constexpr std::array kFirstWords = {"Sunny",  "Clay",  "Happy",  "Sleepy", "Golden", "Tiny",   "Mighty",  "Lucky",  "Jolly",  "Cosy",
                                           "Fuzzy",  "Silly", "Merry",  "Bouncy", "Cheeky", "Dizzy",  "Gentle",  "Giant",  "Jumpy",  "Kind",
                                           "Little", "Lazy",  "Magic",  "Minty",  "Misty",  "Mellow", "Noisy",   "Peachy", "Polite", "Quick",
                                           "Quiet",  "Rainy", "Rosy",   "Royal",  "Salty",  "Secret", "Shiny",   "Snowy",  "Spicy",  "Starry",
                                           "Sweet",  "Tidy",  "Velvet", "Wild",   "Wobbly", "Wonder", "Crunchy", "Brave"};
// Must be at least as long as kFirstWords, whose size MakeTeam uses for both. The place is (number
// / 48 + number * 7) % 48: team 100 gets (2 + 700) % 48 = 30 and is called "Golden Tigers". Teams
// with the same first word lie 48 apart and move on by one here, so names repeat only beyond 48 *
// 48 = 2304 teams.
inline constexpr std::array kLastWords = {
    "Teeth",   "Toys",    "Bears",   "Frogs",  "Clouds",   "Muffins", "Pandas", "Penguins", "Cookies",  "Foxes",  "Stars",     "Ducks",
    "Lions",   "Waffles", "Pickles", "Pears",  "Koalas",   "Rockets", "Socks",  "Spoons",   "Turtles",  "Whales", "Noodles",   "Owls",
    "Otters",  "Peppers", "Piglets", "Robots", "Sprouts",  "Teapots", "Tigers", "Beans",    "Biscuits", "Kites",  "Dumplings", "Hats",
    "Kittens", "Lemons",  "Mittens", "Nuts",   "Pancakes", "Pirates", "Snails", "Thumbs",   "Trains",   "Tulips", "Wizards",   "Family"};
// Drawn by the list's own size, so lines can come and go as long as one stays. Teams may share a
// motto.
inline constexpr std::array kMottos = {"A level a day, and a chat in the evening.",
                                       "We help. You help. Everybody wins.",
                                       "Come as you are, stay for the toys.",
                                       "No hurry here.",
                                       "Coins go to whoever asks first.",
                                       "Friendly people, tidy boards.",
                                       "We say hello, and we mean it.",
                                       "Early birds and night owls.",
                                       "Nobody is left in the box.",
                                       "Play often, help often.",
                                       "For everybody who sorts their socks, too.",
                                       "Up the board, one toy at a time."};

// What they may look like, and from which level on.
struct Look {
  const char* code;
  // Where it is left out it stays 0, and the look is open to everybody.
  int level = 0;
};
// Maker draws again until a look's level is within reach, so without one for level 1 the draw
// might not end. Those within reach are equally likely: at level 25, twelve of the fourteen.
inline constexpr std::array kFaces = {Look{"default"},    Look{"fox"},      Look{"frog"},     Look{"koala"},        Look{"lion"},
                                      Look{"panda"},      Look{"pear"},     Look{"penguin"},  Look{"pig"},          Look{"pineapple"},
                                      Look{"strawberry"}, Look{"wolf", 20}, Look{"bear", 40}, Look{"red_panda", 80}};
// The repeated default makes the plain frame the commonest: below level 30 it fills four of 13
// open entries, about 31 percent, and from 150 on four of 17, about 24.
inline constexpr std::array kFrames = {Look{"default"}, Look{"default"},  Look{"default"},  Look{"default"},    Look{"leaves"},      Look{"stars"},
                                       Look{"gold"},    Look{"crown"},    Look{"hearts"},   Look{"flowers"},    Look{"waves"},       Look{"candy"},
                                       Look{"honey"},   Look{"snow", 30}, Look{"ruby", 60}, Look{"night", 100}, Look{"rainbow", 150}};

}   // namespace World
