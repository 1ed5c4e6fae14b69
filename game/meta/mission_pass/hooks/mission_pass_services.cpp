/*
 * Implements the pass's host interfaces with the game's own systems. Each component registers
 * itself in OnCreate, and from then on the pass's static calls for sounds, haptics and pooled
 * nodes end up here. Sounds take one extra step: their names are translated through a data list.
 * Some helpers of MissionPassUtilities follow at the end.
 */
#include "engine/device/http.h"
#include "engine/ui/graphics/graphic.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/hooks/mission_pass_object_pool.h"
#include "game/meta/mission_pass/hooks/mission_pass_vibrate_system.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"

// The game's sounds, taps and pools as the pass asks for them.

namespace MetaLayer::MissionPass {

// One pair: the name the pass uses and the name the game's audio knows.
struct MissionPassSoundItem {
  std::string SoundName, RealSoundName;
  RECORD(MissionPassSoundItem)
};
struct MissionPassSoundList {
  List<MissionPassSoundItem> missionPassSoundItems;
  // Searches in list order, so the first of two equal names wins. An unlisted name gives an empty
  // string, which the callers pass on as it is.
  std::string GetRealName(const std::string& soundName) const {
    const int index = missionPassSoundItems.FindIndex([&](const MissionPassSoundItem& item) { return item.SoundName == soundName; });
    return index < 0 ? "" : missionPassSoundItems[index].RealSoundName;
  }
  RECORD(MissionPassSoundList)
};
DESCRIBE(MissionPassSoundItem, FIELDS(SoundName, RealSoundName))
DESCRIBE(MissionPassSoundList, FIELDS(missionPassSoundItems))

class AudioSystemInitializer : public Component, public IAudioSystem {
  COMPONENT(AudioSystemInitializer, Component)

 public:
  void PlaySound(const std::string& sound, float volume, bool loop) override {
    const std::string name = missionPassSoundList->GetRealName(sound);
    loop ? AudioSystem::playEffectLoop(name, volume) : AudioSystem::playEffect(name, volume, false);
  }
  // Translates just as PlaySound does, so that a looping sound is stopped under the name it was
  // started with.
  void StopSound(const std::string& sound) override { AudioSystem::StopSound(missionPassSoundList->GetRealName(sound)); }

 protected:
  void OnCreate() override { MissionPassAudioSystem::Init(this); }

 private:
  // Must be assigned before the first sound, as it is used without a null test.
  Shared<MissionPassSoundList> missionPassSoundList;
};
DESCRIBE(AudioSystemInitializer, FIELDS(missionPassSoundList))

class MissionPassVibrateSystemInitializer : public Component, public IVibrateSystem {
  COMPONENT(MissionPassVibrateSystemInitializer, Component)

 public:
  void LightImpact() override { VibrateManager::I()->Haptic(HapticKind::LightImpact); }
  void MediumImpact() override { VibrateManager::I()->Haptic(HapticKind::MediumImpact); }
  void HeavyImpact() override { VibrateManager::I()->Haptic(HapticKind::HeavyImpact); }

 protected:
  // The registry keeps one host, so the component created last handles the haptics.
  void OnCreate() override { MissionPassVibrateSystem::Init(this); }
};
DESCRIBE(MissionPassVibrateSystemInitializer)

class ObjectPoolInitializer : public Component, public IObjectPool {
  COMPONENT(ObjectPoolInitializer, Component)

 public:
  Ref<Node> Spawn(Ref<Node> original) override { return GPoolManager::I()->Spawn(original); }
  void Despawn(Ref<Node> instance) override { GPoolManager::I()->Despawn(instance); }

 protected:
  // Before this runs, MissionPassObjectPool::Take returns null and Return does nothing.
  void OnCreate() override { MissionPassObjectPool::Init(this); }
};
DESCRIBE(ObjectPoolInitializer)

// ---------------------------------------------------------------- small helpers

Routine MissionPassUtilities::CheckInternetConnection(Action<bool> callback) {
  // Tests the connection with a real request: only an answer that succeeded counts, so a failing
  // server looks the same as being offline.
  const HttpRequest request = HttpRequest::Get("https://search.quinberry.local/");
  co_await request;
  const bool hasSucceeded = request.Answer().Succeeded();
  Log(hasSucceeded ? "Success" : "Error");
  // Called after success and failure alike, once the request has finished; an empty callback is
  // allowed.
  if (callback) callback(hasSucceeded);
}
// The image must not be null; unlike RewardUI::Show, this doesn't test it.
void MissionPassUtilities::SetAlpha(const Ref<Graphic>& image, float alpha) { image->SetAlpha(alpha); }
// Wraps the message in a rich text colour tag. The leading :: is needed because this method's own
// name hides the global Log.
void MissionPassUtilities::Log(const std::string& message, const std::string& colour) {
  ::Log::Info("<color=" + colour + ">" + message + "</color>");
}

}   // namespace MetaLayer::MissionPass
