/*
 * Dresses the new-pack window for the season in SpecialObjectType, which picks a row of texts,
 * sprite, sound and decoration from one table. The base class still runs the preview and calls
 * back into the overridden PlaySoundOpen and GetPackName. The season must stay the same while the
 * window is open, because OnExit looks the row up again to find the sound to stop.
 */
#include "game/levels/packs/state_special_pack.h"

#include "engine/scene/assets.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(StateSpecialPack, FIELDS(ribbon, title, snowOnRibbon))

namespace {

using Season = ObjectManagement::Object::SpecialObjectType;

struct Dress {
  Season season;
  // An empty sound or decoration means that the season has none.
  std::string title, ribbon, style, sound, decoration;
};

const Dress& DressOf(Season season) {
  static const Dress dresses[] = {
      {Season::Christmas_2023, "WINTER TOYS!", "ribbon-red", "red", "Christmas Intro Logo", "ChristmasDecorationObject"},
      {Season::Halloween_2023, "SPOOKY TOYS!", "ribbon-plum", "violet", "HLW_Newpack", "HalloweenDecorationObject"},
      {Season::Birthday, "PARTY TOYS!", "ribbon", "violet", "", ""},
      {Season::None, "NEW TOYS!", "ribbon", "violet", "", ""},
  };
  for (const Dress& dress : dresses)
    if (dress.season == season) return dress;
  // The None row doubles as the fallback for a season without a row, so it has to stay at index 3
  // when rows are added.
  return dresses[3];
}

}   // namespace

void StateSpecialPack::OnEnter(bool isAnim) {
  StateNewPack::OnEnter(isAnim);
  const Dress& dress = DressOf(SpecialObjectType);
  title->SetText(dress.title);
  title->SetStyle(dress.style);
  ribbon->SetSprite(dress.ribbon);
  snowOnRibbon->SetActive(dress.season == Season::Christmas_2023);
  if (dress.decoration.empty()) return;
  const Ref<Node> original = Assets::Load<Node>("SpecialPackPrefabDecoration/" + dress.decoration);
  // A decoration that can't be loaded is left out, and the window works without it.
  if (!original) return;
  decoration = Clone(original, moveablePanel);
  decoration->SetAsFirst();
}

void StateSpecialPack::OnExit(bool isAnim) {
  if (const Dress& dress = DressOf(SpecialObjectType); !dress.sound.empty()) AudioSystem::StopSound(dress.sound);
  StateNewPack::OnExit(isAnim);
  if (decoration) Destroy(decoration, DurationOut());   // it fades with the window
}

void StateSpecialPack::PlaySoundOpen() {
  if (const Dress& dress = DressOf(SpecialObjectType); !dress.sound.empty()) AudioSystem::playEffect(dress.sound);
}

// Only closes, where the base class would also clear its flag and load the Clear popup.
void StateSpecialPack::OnOKClicked() { Close(); }
