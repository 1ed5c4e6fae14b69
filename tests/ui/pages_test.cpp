#include <fstream>

#include "engine/scene/assets.h"
#include "engine/ui/toggle.h"
#include "tests/rig/rig.h"

// Whole pages from the kit, drawn into build/shots/ for people to look at.
class PagesTest : public Rig {
 public:
  void OpenPage(const std::string& name) {
    std::ifstream in("tests/ui/pages/" + name + ".xml");
    WriteAsset(name + ".xml", std::string(std::istreambuf_iterator<char>(in), {}));
    Open(name);
  }
  Ref<Node> Open(const std::string& path) {
    const Ref<Node> page = Clone(Assets::Load<Node>(path));
    page->SetName(page->Name().substr(0, page->Name().size() - 7));
    Frames(2);
    return page;
  }
};

TEST_F(PagesTest, Kit) {
  Open("kit");
  Shot("kit");
}

TEST_F(PagesTest, PopupsOverHome) {
  OpenPage("home");
  Shot("home");
  OpenPage("time-up");
  Shot("time-up");
  DestroyNow(Scene::TryFind("TimeUp"));
  OpenPage("settings");
  Shot("settings");
  Tap("Settings/Panel/Switches/Sound/Toggle");
  EXPECT_FALSE(Find<Toggle>("Settings/Panel/Switches/Sound/Toggle")->IsOn());
}
