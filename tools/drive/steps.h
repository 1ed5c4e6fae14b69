#pragma once

#include <stdexcept>
#include <string>
#include <vector>

// What a script can do, a line per step.
namespace Steps {

// A step that did not work; the text says why and what helps.
struct Failure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

void Run(const std::string& line);   // throws Failure. Empty lines and comments do nothing
std::string Help();

void Start();                                 // scene 0, or what Open chose
void Open(const std::string& templateName);   // "TimeUp" or a whole path; shown alone from the next Start on
void OfferCheats();                           // a button over all screens opens the testers' panel
void CollectLog();                            // errors go to the reader at once, all of it to the step `log`

}   // namespace Steps
