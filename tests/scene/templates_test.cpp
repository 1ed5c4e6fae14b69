#include <filesystem>

#include "engine/scene/assets.h"
#include "tests/rig/rig.h"

namespace fs = std::filesystem;

class TemplatesTest : public Rig {};

// A wrong name in a template stands in the log when it is loaded, which may be on a player's hundredth day.
TEST_F(TemplatesTest, AllOfThemLoadWithoutAnError) {
  int count = 0;
  for (const char* folder : {"DevTools", "Effects", "Events/MagicCauldron", "HomeButtons", "MiniGames/UI", "OfferBanner", "Prefabs", "SpecialObjects",
                             "States", "UI", "_M01MR", "_M02GS", "scenes", "vormelgameevent_VariantPrefabs"}) {
    const fs::path root = fs::path("assets") / folder;
    if (!fs::is_directory(root)) continue;
    for (const auto& file : fs::recursive_directory_iterator(root)) {
      if (file.path().extension() != ".xml") continue;
      EXPECT_TRUE(Assets::Load<Node>(fs::relative(file.path(), "assets").replace_extension().string())) << file.path();
      count++;
    }
  }
  EXPECT_GT(count, 50);
}
