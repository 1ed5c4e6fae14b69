/*
 * Holds the words, mottos and picture names for made-up teams, as arrays fixed at compile time.
 * The arrays take their size from their lists, so an entry can be added without counting, but
 * whatever picks by index or by size will then pick differently.
 */
#pragma once

#include <array>

// What teams made of code are called, and what they say of themselves.
namespace World {

// 48 words here and 48 in kLastWords make 2304 pairs. Joined by a space, the longest is "Crunchy
// Dumplings" with 17 characters, which matters where names have a limit.
inline constexpr std::array kFirstWords = {
    "Sunny",  "Clay",   "Happy",  "Sleepy", "Golden", "Tiny",   "Mighty", "Lucky",  "Jolly",  "Cosy",   "Fuzzy",   "Silly",
    "Merry",  "Bouncy", "Cheeky", "Dizzy",  "Gentle", "Giant",  "Jumpy",  "Kind",   "Little", "Lazy",   "Magic",   "Minty",
    "Misty",  "Mellow", "Noisy",  "Peachy", "Polite", "Quick",  "Quiet",  "Rainy",  "Rosy",   "Royal",  "Salty",   "Secret",
    "Shiny",  "Snowy",  "Spicy",  "Starry", "Sweet",  "Tidy",   "Velvet", "Wild",   "Wobbly", "Wonder", "Crunchy", "Brave"};
inline constexpr std::array kLastWords = {
    "Teeth",  "Toys",    "Bears",    "Frogs",   "Clouds",  "Muffins", "Pandas", "Penguins", "Cookies", "Foxes",  "Stars",   "Ducks",
    "Lions",  "Waffles", "Pickles",  "Pears",   "Koalas",  "Rockets", "Socks",  "Spoons",   "Turtles", "Whales", "Noodles", "Owls",
    "Otters", "Peppers", "Piglets",  "Robots",  "Sprouts", "Teapots", "Tigers", "Beans",    "Biscuits", "Kites", "Dumplings", "Hats",
    "Kittens", "Lemons", "Mittens",  "Nuts",    "Pancakes", "Pirates", "Snails", "Thumbs",  "Trains",  "Tulips", "Wizards", "Family"};
inline constexpr std::array kMottos = {
    "A level a day, and a chat in the evening.", "We help. You help. Everybody wins.",        "Come as you are, stay for the toys.",
    "No hurry here.",                            "Coins go to whoever asks first.",           "Friendly people, tidy boards.",
    "We say hello, and we mean it.",             "Early birds and night owls.",               "Nobody is left in the box.",
    "Play often, help often.",                   "For everybody who sorts their socks, too.", "Up the board, one toy at a time."};

// The elements are plain char pointers, so compare them as text and not with ==.
inline constexpr std::array kFaces = {"fox", "frog", "koala", "lion", "panda", "pear", "penguin", "pig", "pineapple", "strawberry"};
// "default" stands here three times on purpose: an even pick among the 12 gives it a quarter of
// the time.
inline constexpr std::array kFrames = {"default", "default", "default", "leaves", "stars", "gold", "crown", "hearts", "flowers", "waves", "candy", "honey"};

}   // namespace World
