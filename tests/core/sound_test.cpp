/*
 * Checks sound, vibration and video by what can be observed in the scene: how many sources exist,
 * which of them play, and which node a call hands back. AudioSystem plays nothing before Init, and
 * the library's AudioManager nothing before its component is in the scene. The players are
 * switched off in different ways, through GameData, a mute of their own or a function that is
 * asked, and the tests show what each switch leaves running.
 */
#include "engine/audio/audio_source.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "game/app/support_lib/sound_list.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/sound_manager.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/core/sound/video_player_manager.h"
#include "game/player/game_data.h"
#include "tests/rig/rig.h"

namespace {

class SoundTest : public Rig {
 public:
  // Counts silent sources too, so a number that stays the same after a new sound means that a
  // source was reused.
  static size_t Sources() { return Scene::FindAll<AudioSource>().size(); }
  // A refused sound gives no node, which counts as not playing.
  static bool IsPlaying(const Ref<Node>& sound) { return sound && sound->Get<AudioSource>()->IsPlaying(); }
};

}   // namespace

TEST_F(SoundTest, SourcesAreUsedAgain) {
  EXPECT_FALSE(AudioSystem::playEffect("Button2")) << "the game root has not begun";
  AudioSystem::Init();
  const Ref<Node> first = AudioSystem::playEffect("Button2", 0.5f);
  // Within one frame the same name gives the running sound back; after a frame it starts a second
  // source.
  EXPECT_EQ(AudioSystem::playEffect("Button2", 0.5f), first) << "two at once are one sound";
  Frames();
  const Ref<Node> second = AudioSystem::playEffect("Button2");
  EXPECT_TRUE(IsPlaying(first) && IsPlaying(second));
  EXPECT_EQ(Sources(), 2u);
  // Both sounds have ended by now, so another clip takes over the first source instead of adding a
  // third.
  Run(5);
  EXPECT_EQ(AudioSystem::playEffect("Decide"), first);
  EXPECT_EQ(Sources(), 2u);
  EXPECT_FALSE(AudioSystem::playEffect("No such sound"));
}

TEST_F(SoundTest, OffKeepsNewSoundsSilent) {
  AudioSystem::Init();
  const Ref<Node> music = AudioSystem::playEffectLoop("Space_BGM");
  // The switch stops new sounds from starting. The music that already plays goes on, even for a
  // minute, until it is stopped by name.
  GameData::SetIsSound(0);
  EXPECT_FALSE(AudioSystem::playEffect("Button2") || AudioSystem::playEffectLoop("Pirate_BGM"));
  Run(60);
  EXPECT_TRUE(IsPlaying(music));
  AudioSystem::StopSound("Space_BGM");
  EXPECT_FALSE(IsPlaying(music));
  GameData::SetIsSound(1);
  const Ref<Node> next = AudioSystem::playEffectLoop("Pirate_BGM");
  AudioSystem::RemoveEffect(next);
  EXPECT_FALSE(IsPlaying(next));
  // A refused sound gives no node, so callers may pass that result on without a check.
  AudioSystem::RemoveEffect(nullptr);
}

TEST_F(SoundTest, SourcesGoWithTheirScene) {
  AudioSystem::Init();
  // The source disappears without AudioSystem being told. Stopping its name and playing it again
  // must both cope with the dead reference.
  DestroyNow(AudioSystem::playEffect("Button2"));
  AudioSystem::StopSound("Button2");
  EXPECT_TRUE(IsPlaying(AudioSystem::playEffect("Button2")));
}

TEST_F(SoundTest, ComponentsPlayTheirOwnClip) {
  // One plays its clip and then removes itself, one has no clip and goes right away, and one hands
  // its own volume and loop to the source beside it.
  WriteAsset("sounds.xml", R"(
    <Node name="Sounds">
      <sfxCtrl name="Once" sfx="Sounds/Button2"/>
      <sfxCtrl name="Empty"/>
      <PlugAndPlayAudio name="Plugged" with="AudioSource" clip="Sounds/Decide" PlugAndPlayAudio.volume="0.4" PlugAndPlayAudio.loop="yes"/>
    </Node>)");
  const Ref<Node> sounds = Clone(Assets::Load<Node>("sounds"));
  const Ref<AudioSource> plugged = sounds->Find("Plugged")->Get<AudioSource>();
  // Cloning alone starts nothing; the components begin with the frames that follow.
  EXPECT_FALSE(plugged->IsPlaying());
  Frames(2);
  EXPECT_TRUE(plugged->IsPlaying() && plugged->Loop());
  EXPECT_FLOAT_EQ(plugged->Volume(), 0.4f);
  EXPECT_TRUE(IsPlaying(sounds->Find("Once")));
  EXPECT_FALSE(sounds->TryFind("Empty"));
  // The object outlives its clip for a while, but is gone within two and a half times its length.
  Run(2.5 * Assets::Load<AudioClip>("Sounds/Button2")->Length());
  EXPECT_FALSE(sounds->TryFind("Once"));
}

TEST_F(SoundTest, VibrationHasOneSwitch) {
  VibrateManager::I()->Haptic(HapticKind::LightImpact);
  VormelLibs::Vibrate::VibrateManager::Haptic(HapticKind::HeavyImpact);
  // TakePlayed also empties the record, so the second check sees just the calls made after the
  // switch.
  EXPECT_EQ(Haptics::TakePlayed(), (std::vector{HapticKind::LightImpact, HapticKind::HeavyImpact}));
  // Two classes share this name, and the switch of the library's one silences both.
  VormelLibs::Vibrate::VibrateManager::SetIsViBrate(false);
  VibrateManager::I()->Haptic(HapticKind::LightImpact);
  VormelLibs::Vibrate::VibrateManager::Haptic(HapticKind::HeavyImpact);
  EXPECT_TRUE(Haptics::TakePlayed().empty());
}

TEST_F(SoundTest, AVideoShowsOnce) {
  const Ref<Node> node = Clone(Assets::Load<Node>("scenes/main/Video"));
  const Ref<VideoPlayer> player = node->Get<VideoPlayer>();
  const Ref<VideoPlayerManager> manager = VideoPlayerManager::I();
  // The video is shown by exchanging the picture of this sprite. Its name therefore changes with
  // the frames, and stopping has to bring "panel" back.
  const Shared<Sprite> picture = Assets::Load<Sprite>("panel");
  manager->PlayVideo(picture);
  Run(0.45);
  EXPECT_EQ(picture->Name(), "videos/hidden-box/03");
  manager->StopVideo();
  EXPECT_EQ(picture->Name(), "panel");
  // The clip was dropped after its one showing, so this call does nothing until the routine below
  // has loaded a clip again.
  manager->PlayVideo(Assets::Load<Sprite>("panel"));
  EXPECT_FALSE(player->IsPlaying() || player->Clip());
  manager->StartRoutine(manager->LoadVideoClipRoutine("Videos/hidden-box"));
  Run(0.2);
  manager->PlayVideo(picture);
  EXPECT_TRUE(player->IsPlaying());

  // Without its player the manager logs the failure instead of throwing.
  DestroyNow(player);
  manager->InitVideo(nullptr, false);
  ExpectLogged("Error init video. Reason: ");
}

TEST_F(SoundTest, TheOlderManagerHasItsOwnMute) {
  WriteAsset("manager.xml", R"(<SoundManager name="Manager" template="Source"><AudioSource name="Source"/></SoundManager>)");
  Clone(Assets::Load<Node>("manager"));
  const auto playing = [] {
    const auto all = Scene::FindAll<AudioSource>();
    return std::count_if(all.begin(), all.end(), [](const Ref<AudioSource>& source) { return source->IsPlaying(); });
  };
  SoundManager::I()->PlayEffect("Button2");
  EXPECT_EQ(playing(), 1);
  SoundManager::SetIsMute(true);
  // The muted manager starts no second sound, while the first one plays on: the count stays at 1.
  SoundManager::I()->PlayEffect("Decide");
  EXPECT_EQ(playing(), 1);
  EXPECT_EQ(Store::GetInt("mute"), 1);
}

TEST_F(SoundTest, TheLibraryPlaysNineAtOnce) {
  WriteAsset("Musics/tune.wav", *Assets::ReadFile("Sounds/Space_BGM", {".wav"}));
  // The list names files with an ending, but they are played without it. The asset itself is a
  // wav, so the ending in the list does not have to match.
  VormelLibs::AudioManager::Init({"tune.mp3"});
  VormelLibs::AudioManager::PlayEffect("tune");
  EXPECT_EQ(Sources(), 0u) << "no manager in the scene";
  Node::Make("manager")->Add<VormelLibs::AudioManager>();
  // Twelve calls make nine sources, the most the library plays at once. The unknown name after
  // them adds none.
  for (int i = 0; i < 12; i++) VormelLibs::AudioManager::PlayEffect("tune", 0, 0.5f, 2);
  VormelLibs::AudioManager::PlayEffect("unknown");
  EXPECT_EQ(Sources(), 9u);
  // Ends one of the nine sounds of that name, not all of them, which leaves eight.
  VormelLibs::AudioManager::RemoveEffect("tune");
  const auto all = Scene::FindAll<AudioSource>();
  EXPECT_EQ(std::count_if(all.begin(), all.end(), [](const Ref<AudioSource>& source) { return source->IsPlaying(); }), 8);
}

TEST_F(SoundTest, AListPlaysByNumber) {
  using MetaLayer::SupportLib::AudioSourceHolder, MetaLayer::SupportLib::SoundList;
  // Without this a source could play by itself and spoil the checks on which one was started.
  WriteAsset("source.xml", "<AudioSource automaticStart='no'/>");
  SoundList list{{{"", Assets::Load<AudioClip>("Sounds/Button2")}, {"", Assets::Load<AudioClip>("Sounds/Decide")}}, "source"};
  // Fills empty names from the clips, as the second entry shows.
  list.OnValidate();
  EXPECT_EQ(list.sounds[1].soundName, "Decide");
  EXPECT_THROW(list.CreateAudioSources(), std::logic_error) << "nobody has said whether sound is off";
  bool isMute = true;
  // Asked again at every PlaySound, so changing the variable works on a holder that already
  // exists.
  SoundList::IsMute = Func<bool>([&] { return isMute; });
  const List<Ref<AudioSource>> sources = list.CreateAudioSources();
  const AudioSourceHolder holder(sources);
  holder.PlaySound(1);
  EXPECT_FALSE(sources[1]->IsPlaying());
  isMute = false;
  holder.PlaySound(1);
  EXPECT_TRUE(sources[1]->IsPlaying() && !sources[0]->IsPlaying());
  holder.StopSound(1);
  EXPECT_FALSE(sources[1]->IsPlaying());
  // Two sounds have the numbers 0 and 1; 2 is logged and plays nothing.
  holder.PlaySound(2);
  ExpectLogged("Sound index is out of range");
}
