/*
 * Adds a season's sound and decoration to the new-pack popup. Two lookups turn the season into a
 * sound name and an asset path, with an empty string for a season that has none. Opening goes
 * through the base class, which calls the overridden PlaySoundOpen.
 */
#include "game/levels/state_special_pack.h"

#include "engine/scene/assets.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(StateSpecialPack)

namespace {

using Season = ObjectManagement::Object::SpecialObjectType;

std::string SoundOf(Season season) {
  return season == Season::Christmas_2023 ? "Christmas Intro Logo" : season == Season::Halloween_2023 ? "HLW_Newpack" : "";
}

std::string DecorationOf(Season season) {
  const std::string folder = "SpecialPackPrefabDecoration/";
  return season == Season::Christmas_2023   ? folder + "ChristmasDecorationObject"
         : season == Season::Halloween_2023 ? folder + "HalloweenDecorationObject"
                                            : "";
}

}   // namespace

void StateSpecialPack::OnEnter(bool isAnim) {
  StateNewPack::OnEnter(isAnim);
  const std::string path = DecorationOf(SpecialObjectType);
  // An empty path is never passed to the loader, and a failed load ends in the same early return.
  const Ref<Node> original = path.empty() ? nullptr : Assets::Load<Node>(path);
  if (!original) return;
  decoration = Clone(original, moveablePanel);
  decoration->SetAsFirst();
}

void StateSpecialPack::OnExit(bool isAnim) {
  // The sound is looked up afresh, so SpecialObjectType must still hold the season that the window
  // opened with.
  if (const std::string sound = SoundOf(SpecialObjectType); !sound.empty()) AudioSystem::StopSound(sound);
  StateNewPack::OnExit(isAnim);
  Destroy(decoration);
}

void StateSpecialPack::PlaySoundOpen() {
  if (const std::string sound = SoundOf(SpecialObjectType); !sound.empty()) AudioSystem::playEffect(sound);
}

void StateSpecialPack::OnOKClicked() { StateManager::I()->ExitPopUp(); }
