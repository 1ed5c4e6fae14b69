/*
 * Checks how a page follows the chosen look. One test taps a real button and follows the change
 * through the saved setting, the raised event and the parts of the page. The other calls the theme
 * components directly with numbered looks. Both come back to the first look, because a part that
 * only changes one way would otherwise pass.
 */
#include "game/app/themes/theme_manager.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "game/app/themes/component_theme.h"
#include "game/home/state_home.h"
#include "game/player/game_data.h"
#include "tests/ui/ui_rig.h"

using ThemesTest = UiRig;

TEST_F(ThemesTest, TheThemeButtonSwitchesColoursAndPicturesThereAndBack) {
  Open(R"(
    <Text name="Title" with="ColorChangableComponent" _componentType="TextColor" originColor="#102030" changedColor="#F0E0D0"/>
    <Image name="Ground" with="ColorChangableComponent" _componentType="ImageTexture" _spriteOrigin="card" _spriteChanged="card-violet"/>
    <Icon name="Tree" model="duck" with="ColorChangableComponent"/>
    <Image name="Button" rect="center 0 0 200 200" with="Button" onClick="Theme.OnChangeThemeClicked"/>
    <Node name="Theme" with="ThemeManager" _sprites="sign-sound;sign-star" _buttonThemes="Button"/>)");
  // Puts both pictures and the greyness of the icon into one text, so that each state of the page
  // is compared in one line.
  const auto look = [&] {
    return Find<Image>("Page/Ground")->Sprite()->Name() + " " + Find<Image>("Page/Button")->Sprite()->Name() + " " +
           ToText(Find<Image>("Page/Tree")->Grey());
  };
  // Static, because the listener below captures nothing and can still write here. It is emptied
  // first, since it would keep its text if the test ran twice in one process.
  static std::string told;
  told.clear();
  ThemeManager::OnThemeChanged->Add([](bool isDark) { told += isDark ? "dark " : "light "; });
  const Ref<Graphic> title = Find<Graphic>("Page/Title");
  EXPECT_EQ(title->Colour(), Colour::Hex(0x102030));
  EXPECT_EQ(look(), "card sign-sound 0");

  // Set to true first, so that the false below can only come from the tap.
  StateHome::ShouldCheckAutoShow = true;
  Tap("Page/Button");
  EXPECT_TRUE(GameData::IsDarkTheme());
  EXPECT_FALSE(StateHome::ShouldCheckAutoShow);
  Run(0.3);
  EXPECT_EQ(title->Colour(), Colour::Hex(0xF0E0D0));
  EXPECT_EQ(look(), "card-violet sign-star 0.7");
  Tap("Page/Button");
  Run(0.3);
  EXPECT_EQ(title->Colour(), Colour::Hex(0x102030));   // a text comes back to its light colour, too
  EXPECT_EQ(look(), "card sign-sound 0");
  EXPECT_EQ(told, "dark light ");
}

TEST_F(ThemesTest, DecorationComesAndGoes) {
  Open(R"(
    <Image name="Sign" sprite="pill" with="UITheme" _image="." _spriteTheme1="seal"/>
    <Image name="Button" with="Button ButtonTheme" _button="." _spriteThemeDefault="pad" _spriteTheme1="pad-on"/>
    <Node name="Lantern" with="UIAnimationTheme" _rt="." _startAngle="-10" _endAngle="10"/>
    <Node name="Snow" with="UIThemeParticle"/>)");
  // Hidden nodes are included because look 0 switches the lantern and the snow off, and a later
  // look must still reach them.
  const auto set = [&](int look) {
    for (const Ref<ComponentTheme>& each : Scene::FindAll<ComponentTheme>(Node::Hidden::Included)) each->SetTheme(look);
  };
  const Ref<Node> lantern = Scene::TryFind("Page/Lantern");
  set(1);
  EXPECT_TRUE(Find<Image>("Page/Sign")->IsEnabled());
  EXPECT_EQ(Find<Image>("Page/Button")->Sprite()->Name(), "pad-on");
  Run(1);
  // Angles are read from 0 to 360, so -10 appears as 350. A swing from -10 to 10 passes through 0
  // and gives 355 or 5, while the long way round would give something like 180.
  const float angle = lantern->LocalAngles().z;
  EXPECT_TRUE(angle > 350 || angle < 10) << angle;   // by the shortest way
  Run(1);
  EXPECT_NE(lantern->LocalAngles().z, angle);

  set(2);
  // Look 2 has no picture of its own in this page, yet the lantern must stay on.
  EXPECT_TRUE(lantern->IsActive());
  set(0);
  // The "or" inside the negation demands that both nodes are off.
  EXPECT_FALSE(lantern->IsActive() || Scene::TryFind("Page/Snow")->IsActive());
  EXPECT_FALSE(Find<Image>("Page/Sign")->IsEnabled());   // it has no picture for this look
  EXPECT_EQ(Find<Image>("Page/Button")->Sprite()->Name(), "pad");
}
