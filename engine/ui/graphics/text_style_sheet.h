#pragma once

#include "engine/base/base.h"

// How texts look, by name: assets/settings/text-styles.xml. The tag <style="Name"> finds them too.
struct TextStyleSheet {
  struct Entry {
    std::string name, font = "ExtraBold";   // a weight, from Light to ExtraBold, or another typeface: DejaVuSans
    float size = 60;
    Colour colour;
    std::string edge;       // the outline's colour; empty: none
    bool darkens = false;   // the text's own colour, which else takes the place of the style's
    RECORD(Entry)
  };
  List<Entry> styles;
  RECORD(TextStyleSheet)
};
