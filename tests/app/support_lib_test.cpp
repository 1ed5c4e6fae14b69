/*
 * Builds small pages from markup, presses them with a reported pointer and looks at the picture
 * that moves or changes colour. Sound and vibration end in one recording component, so their order
 * and strength are checked as a single text. The recorder has to be handed to both systems before
 * the first press.
 */
#include "engine/device/input.h"
#include "engine/scene/assets.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "game/app/support_lib/gray_scale_button.h"
#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/hooks/mission_pass_vibrate_system.h"
#include "tests/ui/ui_rig.h"

namespace {

// Stands in for both the sound and the vibration system. The methods with empty bodies leave no
// trace, so a test can't notice those calls.
class Host : public Component, public MetaLayer::MissionPass::IAudioSystem, public MetaLayer::MissionPass::IVibrateSystem {
  COMPONENT(Host, Component)

 public:
  void PlaySound(const std::string& sound, float volume, bool) override { heard += Format("{0}:{1} ", sound, volume); }
  void StopSound(const std::string&) override {}
  void LightImpact() override { heard += "tap "; }
  void MediumImpact() override {}
  void HeavyImpact() override {}
  std::string heard;
};
DESCRIBE(Host)

}   // namespace

using SupportLibTest = UiRig;

TEST_F(SupportLibTest, AButtonSinksWhileItIsHeld) {
  const Ref<Host> host = Node::Make("host")->Add<Host>();
  MetaLayer::MissionPass::MissionPassAudioSystem::Init(host);
  MetaLayer::MissionPass::MissionPassVibrateSystem::Init(host);
  Open(
      R"(<Image name="B" rect="center 0 0 300 300" with="Button MetaLayer.SupportLib.CustomButton" graphic="B/Face"><Image name="Face" colour="#FF8000"/></Image>)");
  const Ref<Image> face = Find<Image>("Page/B/Face");
  // Taken before the press, so that the release can be checked for bringing back exactly this
  // colour.
  const Colour colour = face->Colour();
  const Vec2 at = face->GetNode()->WorldRect().Centre();
  Input::ReportPointer(at, true);
  Run(0.2);
  EXPECT_EQ(face->GetNode()->AnchoredPosition(), Vec2(0, -22));
  // Red starts at FF, which is 1, so 0.6 is also the factor by which the held face is darkened.
  EXPECT_NEAR(face->Colour().r, 0.6f, 0.001f);
  EXPECT_EQ(host->heard, "button:0.85 tap ");
  Input::ReportPointer(at, false);
  Run(0.2);
  EXPECT_EQ(face->GetNode()->AnchoredPosition(), Vec2());
  EXPECT_EQ(face->Colour(), colour);

  // The text only grows, so the first press has to be wiped before the second one is checked.
  host->heard.clear();
  Find<Button>("Page/B")->SetInteractable(false);
  Input::ReportPointer(at, true);
  Run(0.2);
  // A button that can't be used answers with another sound, without a tap, and its face stays
  // where it was.
  EXPECT_EQ(host->heard, "ui_decline:1 ");
  EXPECT_EQ(face->GetNode()->AnchoredPosition(), Vec2());
}

TEST_F(SupportLibTest, GreyAndBack) {
  Open(R"(<Image name="B" colour="#FF8000" with="MetaLayer.SupportLib.GrayScaleButton" _imageButton="B" _maskableGraphics="B"/>)");
  const Ref<Image> image = Find<Image>("Page/B");
  const Colour colour = image->Colour();
  const auto button = image->Get<MetaLayer::SupportLib::GrayScaleButton>();
  button->SetGrayScale();
  // Red starts at 1 and blue at 0, so they can only be equal once the colour has really been
  // turned grey.
  EXPECT_EQ(image->Colour().r, image->Colour().b);
  EXPECT_EQ(image->Grey(), 1);
  button->SetNormal();
  EXPECT_EQ(image->Colour(), colour);
  EXPECT_EQ(image->Grey(), 0);
}
