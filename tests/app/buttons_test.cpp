/*
 * Presses buttons and checks what a player would see, hear and feel: colour, position, sound and
 * vibration. Most tests open a page from markup, send pointer events or a tap, let 0.15 seconds
 * pass for the animation and then look at the graphic. Vibrations are counted through Taps, which
 * also clears the count, so a bare call to it sets the starting point for the next check.
 */
#include "game/app/buttons/g_button.h"

#include "engine/audio/audio_source.h"
#include "engine/audio/haptics.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/shadow.h"
#include "game/app/buttons/advanced_button.h"
#include "game/app/buttons/gray_scale_button.h"
#include "game/app/buttons/gray_scale_panel.h"
#include "game/core/sound/audio_system.h"
#include "game/player/game_data.h"
#include "tests/ui/ui_rig.h"

class ButtonsTest : public UiRig {
 public:
  // Taking the played haptics empties them, so each call counts only what came since the one
  // before.
  static size_t Taps() { return Haptics::TakePlayed().size(); }
};

// The test does not empty this between its steps, so each expected text repeats the earlier events
// and adds the new ones.
static Static<std::string> told;

class ButtonListener : public Component {
  COMPONENT(ButtonListener, Component)

 public:
  void Down() { *told += "down "; }
  void Up() { *told += "up "; }
  void Usable(bool on) { *told += on ? "on " : "off "; }
};
DESCRIBE(ButtonListener, OPERATIONS(Down, Up, Usable))

TEST_F(ButtonsTest, AHeldButtonSinksDarkensAndTellsIt) {
  // The three events name operations of the ButtonListener on the parent node, while the graphic
  // that moves is the Face below the button.
  Open(R"(<Node name="Place" with="ButtonListener">
    <Image name="Button" colour="#FF8040" rect="center 0 0 400 200" with="Button GButton" graphic="Place/Button/Face" isScale="yes" GButton.onPointerDown="Down"
           GButton.onPointerUp="Up" onInteractableChanged="Usable"><Image name="Face" colour="#FFFFFF80"/></Image></Node>)");
  const Ref<GButton> button = Find<GButton>("Page/Place/Button");
  const Ref<Image> face = Find<Image>("Page/Place/Button/Face");
  EXPECT_TRUE(button->Interactable());
  Taps();

  // The pointer is sent by hand, not by Tap, so that the button can be looked at while it is held.
  button->OnPointerDown({});
  Run(0.15);
  EXPECT_EQ(face->GetNode()->AnchoredPosition(), Vec2(0, -22));
  EXPECT_NEAR(face->GetNode()->LocalScale().x, 0.95f, 1e-4f);
  EXPECT_NEAR(face->Colour().r, 0.6f, 1e-4f);
  // The 80 at the end of #FFFFFF80 is 128 of 255. Darkening lowers the colour to 0.6 and must
  // leave this alpha as it is.
  EXPECT_NEAR(face->Alpha(), 128 / 255.0f, 1e-4f);
  EXPECT_EQ(Taps(), 1u);
  button->OnPointerUp({});
  Run(0.15);
  EXPECT_EQ(face->GetNode()->AnchoredPosition(), Vec2());
  EXPECT_NEAR(face->Colour().r, 1, 1e-4f);
  EXPECT_EQ(*told, "down up ");

  button->SetInteractable(false);
  Run(0.15);
  // A disabled button is as dark as a held one, but it stays dark without a finger on it.
  EXPECT_NEAR(face->Colour().r, 0.6f, 1e-4f);
  Tap("Page/Place/Button");
  EXPECT_EQ(Taps(), 0u);
  // The tap on the disabled button adds neither down nor up; only the change to unusable is told.
  EXPECT_EQ(*told, "down up off ");
}

TEST_F(ButtonsTest, PressesAreHeardAndRefusedOnesToo) {
  AudioSystem::Init();
  Open(R"(<Use template="button" name="Play" text="Play" rect="center 0 0 400 150"/>)");
  // Joins the names of all clips that are playing, so an exact match also proves that nothing else
  // sounds.
  const auto heard = [] {
    std::string names;
    for (const Ref<AudioSource>& source : Scene::FindAll<AudioSource>())
      if (source->IsPlaying()) names += source->Clip()->Name() + " ";
    return names;
  };
  Tap("Page/Play");
  EXPECT_EQ(heard(), "Button2 ");
  EXPECT_EQ(Taps(), 1u);
  // The first clip has to end, or it would be listed beside the next one.
  Run(5);
  Find<GButton>("Page/Play")->SetInteractable(false);
  EXPECT_EQ(Find<Graphic>("Page/Play/Text")->Grey(), 1);   // like the slab below it
  Tap("Page/Play");
  // A refused press is heard but not felt.
  EXPECT_EQ(heard(), "ui_decline ");
  EXPECT_EQ(Taps(), 0u);
  Find<GButton>("Page/Play")->SetInteractable(true);
  EXPECT_EQ(Find<Graphic>("Page/Play/Text")->Grey(), 0);
}

TEST_F(ButtonsTest, WhatIsSwitchedBeforeTheFirstFrameWaitsForIt) {
  WriteAsset("late.xml", R"(<Image with="Button GButton" graphic="." Button.interactable="no"/>)");
  const Ref<GButton> button = Clone(Assets::Load<Node>("late"))->Get<GButton>();
  // Nothing may change yet: the markup says no, and the wish for yes is kept until the button has
  // had its first frames.
  button->SetInteractableUntilInitialized(true);
  EXPECT_FALSE(button->Button()->Interactable() || button->Interactable());
  Frames(2);
  EXPECT_TRUE(button->Interactable());
}

TEST_F(ButtonsTest, AButtonWithoutItsVisualSaysWhose) {
  // The GButton gets no graphic. Its own name would say little, so the message has to name the
  // parent, Shelf.
  Open(R"(<Node name="Shelf"><Image name="Button" with="Button GButton"/></Node>)");
  ExpectLogged("Shelf");
  Tap("Page/Shelf/Button");   // does all the rest
  EXPECT_EQ(Taps(), 1u);
}

TEST_F(ButtonsTest, SlidingBackOntoAnAdvancedButtonIsFeltAgain) {
  Open(R"(<Image name="Button" rect="center 0 0 400 200" with="Button VormelLibs.UIComponent.AdvancedButton" graphic="." tintColor="#808080"/>)");
  const auto button = Find<VormelLibs::UIComponent::AdvancedButton>("Page/Button");
  Taps();
  button->OnPointerDown({});
  Run(0.15);
  // The tint #808080 on a white image leaves 128 / 255, about 0.502, in each channel.
  EXPECT_NEAR(Find<Image>("Page/Button")->Colour().r, 128 / 255.0f, 1e-4f);
  button->OnPointerExit({});
  Run(0.15);
  EXPECT_NEAR(Find<Image>("Page/Button")->Colour().r, 1, 1e-4f);
  button->OnPointerEnter({});
  // One for the press and one for sliding back on; sliding off adds none.
  EXPECT_EQ(Taps(), 2u);
  button->OnPointerUp({});
  // After the release the pointer no longer holds the button, so coming over it again is not felt.
  button->OnPointerEnter({});
  EXPECT_EQ(Taps(), 0u);
}

TEST_F(ButtonsTest, HelpersFollowThePress) {
  Open(R"(<Image name="Button" rect="center 0 0 400 200" with="Button Shadow GButtonRealShadowHelper ExternalTint ButtonTapSound"
                 GButtonRealShadowHelper.shadow="."/>)");
  const Ref<Image> image = Find<Image>("Page/Button");
  // The player's own setting comes first: with vibration off, even a good tap is not felt.
  GameData::SetIsVibrate(0);
  Tap("Page/Button");
  EXPECT_EQ(Taps(), 0u);
  GameData::SetIsVibrate(1);
  Find<Button>("Page/Button")->SetInteractable(false);
  Tap("Page/Button");
  EXPECT_EQ(Taps(), 1u);   // whatever can be touched
  EXPECT_TRUE(image->Get<Shadow>()->IsEnabled());
}

TEST_F(ButtonsTest, GreyAndBack) {
  Open(R"(<Image name="Button" colour="#FF0000" with="EffectButton.GrayScaleButton" _imageButton="." _maskableGraphics="."/>
          <Node name="Panel" with="Module.UIHelpers.GrayScalePanel"><Icon name="Icon" model="duck" active="no"/><Text name="Text" colour="#FF0000"/></Node>)");
  const Ref<Image> image = Find<Image>("Page/Button");
  const auto button = image->Get<EffectButton::GrayScaleButton>();
  button->SetGrayScale();
  // Grey is the weighted brightness of the colour. Pure red counts 0.299, so (1, 0, 0) becomes
  // 0.299 in all three channels.
  EXPECT_EQ(image->Colour(), Colour(0.299f, 0.299f, 0.299f, 1));
  EXPECT_EQ(image->Grey(), 1);
  // A colour set while the button is grey does not last: SetNormal brings back the red from
  // before, not this green.
  image->SetColour({0, 1, 0, 1});
  button->SetNormal();
  EXPECT_EQ(image->Colour(), Colour(1, 0, 0, 1));

  const auto panel = Find<Module::UIHelpers::GrayScalePanel>("Page/Panel");
  panel->Init();
  panel->SetGrayScaleColor();
  // The icon is inactive in the markup and is greyed nevertheless, so it looks right if it is
  // shown later.
  EXPECT_EQ(Find<Image>("Page/Panel/Icon")->Grey(), 1);
  EXPECT_EQ(Find<Graphic>("Page/Panel/Text")->Colour().g, 0.299f);
  panel->SetNormalColor();
  EXPECT_EQ(Find<Graphic>("Page/Panel/Text")->Colour(), Colour(1, 0, 0, 1));
}
