#include <fstream>

#include "engine/scene/assets.h"
#include "engine/ui/skeleton_graphic.h"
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

TEST_F(PagesTest, BerryMoves) {
  WriteAsset("berries.xml", [] {
    std::string page = R"(<Canvas name="Berries"><GridLayout cellSize="210 380" spacing="4 0" constraint="Columns" count="5">)";
    for (const char* animation : {"idle", "hit", "wave", "cheer", "sad"})
      for (int i = 0; i < 5; i++) page += Format(R"(<SkeletonGraphic name="{0}{1}" data="skeletons/berry"/>)", animation, i);
    return page + "</GridLayout></Canvas>";
  }());
  const Ref<Node> page = Open("berries");
  const float lengths[] = {2.6f, 0.6f, 1.4f, 0.9f, 3};
  for (int i = 0; i < 5; i++) {
    int row = 0;
    for (const char* animation : {"idle", "hit", "wave", "cheer", "sad"}) {
      const Ref<SkeletonGraphic> berry = page->Child(0)->Child(row * 5 + i)->Get<SkeletonGraphic>();
      berry->SetAnimation(animation, true);
      berry->Advance(lengths[row++] * static_cast<float>(i) / 5);
    }
  }
  Shot("berry");
}

TEST_F(PagesTest, EffectsAddUp) {
  WriteAsset("effects.xml", R"(<Canvas name="Effects">
    <Icon name="All" model="gift" rect="center -260 500 400 400" with="Gradient Shadow Outline" top="#FFFFFF" bottom="#FF4060" Outline.width="14" Shadow.distance="0 -24"/>
    <Image name="Turned" sprite="seal" rect="center 260 500 360 370" with="Outline Shadow Gradient" top="#FFE46B" bottom="#45C43F" Outline.colour="#43298F" Shadow.distance="0 -24" Shadow.colour="#3B204680"/>
    <Text name="Text" text="GOLD" size="220" style="yellow" rect="center 0 100 900 300" with="Shadow Gradient" top="#FFF7C0" bottom="#FF9A20" Shadow.distance="0 -16"/>
    <SkeletonGraphic name="Berry" data="skeletons/berry" rect="center 0 -440 760 760" startAnimation="hit" with="Outline Shadow" Outline.colour="#FFFFFF" Outline.width="12" Shadow.distance="0 -20"/>
  </Canvas>)");
  Open("effects");
  Shot("effects");
}
