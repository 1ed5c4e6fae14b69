/*
 * Writes short tones as sound files, plays them and checks either the state of the source or the
 * samples that would reach the speakers. Tests that call Hear first open the output with Listen;
 * the others only let time run. Loudness tells which sound is heard, and the steepest step between
 * two samples gives away clicks and gaps.
 */
#include <cmath>
#include <numbers>
#include <thread>

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_output.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/assets.h"
#include "tests/rig/rig.h"

namespace {

class AudioTest : public Rig {
 public:
  // The output is closed before the rig takes down what the sources belong to.
  void TearDown() override {
    AudioOutput::Close();
    Rig::TearDown();
  }

  // A pure tone of 490 Hz, whole waves in every tenth of a second: any gap or jump in it stands out.
  void WriteTone(const std::string& name, double seconds, double volume = 0.5) {
    std::string samples;
    // At 44,100 samples a second a wave of 90 samples gives 490 Hz, and a tenth of a second holds
    // 4,410 samples, exactly 49 waves. The end therefore joins the beginning without a jump.
    for (int i = 0; i < static_cast<int>(seconds * 44'100); i++) Append(samples, int16_t(std::sin(i * 2 * std::numbers::pi / 90) * 32'000 * volume));
    std::string file = "RIFF";
    // The size counts what follows the first 8 bytes of the file: 36 bytes of header and then the
    // samples.
    Append(file, uint32_t(36 + samples.size()));
    file += "WAVEfmt ";
    // Two of these numbers hold a pair of 16-bit fields, the lower half first: format 1 with one
    // channel, and 2 bytes per sample with 16 bits. The 88,200 is 44,100 samples of 2 bytes each.
    for (const uint32_t v : {16u, 1u | 1u << 16, 44'100u, 88'200u, 2u | 16u << 16}) Append(file, v);
    file += "data";
    Append(file, uint32_t(samples.size()));
    WriteAsset("Sounds/" + name + ".wav", file + samples);
  }

  Ref<AudioSource> Source(const std::string& name) {
    const Ref<AudioSource> source = Node::Make("source")->Add<AudioSource>();
    source->SetClip(Assets::Load<AudioClip>("Sounds/" + name));
    return source;
  }

  struct Heard {
    float loudest = 0, steepest = 0;
  };
  Heard Hear(double seconds) {   // frame by frame, as speakers would play on
    Heard heard;
    // The small allowance keeps rounding in the summed frame times from adding a frame at the end.
    for (double at = 0; at < seconds - 1e-6; at += kFrame) {
      Frames();
      const std::vector<float> samples = AudioOutput::Hear(kFrame);
      // The samples of both channels alternate, so a step of two follows one channel only.
      // Comparing neighbours would mix left and right.
      for (size_t i = 0; i < samples.size(); i += 2) {
        heard.loudest = std::max(heard.loudest, std::abs(samples[i]));
        heard.steepest = std::max(heard.steepest, std::abs(samples[i] - last));
        last = samples[i];
      }
    }
    return heard;
  }
  // Kept between calls of Hear, so that a jump exactly where two calls meet is noticed as well.
  float last = 0;

 private:
  template <class T>
  static void Append(std::string& to, T value) {
    to.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
};

}   // namespace

TEST_F(AudioTest, WithoutSpeakersAOneShotEndsAfterItsLength) {
  WriteTone("2. Ta+da (new)", 0.5);
  const Ref<AudioSource> source = Source("2. Ta+da (new)");
  EXPECT_EQ(source->Clip()->Name(), "2. Ta+da (new)");
  EXPECT_FALSE(source->IsPlaying());
  // One second of waiting and half a second of sound end at 1.5. At 1.4 it still plays, the pause
  // adds nothing, and 0.2 more reach 1.6.
  source->PlayDelayed(1);
  Run(1.4);
  EXPECT_TRUE(source->IsPlaying());
  AudioListener::SetPause(true);
  Run(5);
  EXPECT_TRUE(source->IsPlaying()) << "it stands still";
  AudioListener::SetPause(false);
  Run(0.2);
  EXPECT_FALSE(source->IsPlaying());

  // Double pitch halves the length to 0.25 seconds, so it is over after 0.3.
  source->SetPitch(2);
  source->Play();
  Run(0.3);
  EXPECT_FALSE(source->IsPlaying());
  source->SetLoop(true);
  source->Play();
  Run(10);
  EXPECT_TRUE(source->IsPlaying());
  source->GetNode()->SetActive(false);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_FALSE(Assets::Load<AudioClip>("Sounds/none"));
}

TEST_F(AudioTest, ATemplateStartsItsSoundByItself) {
  WriteTone("tone", 0.5);
  // Nobody calls Play here; the clone has to start on its own.
  WriteAsset("Lamp.xml", R"(<AudioSource clip="Sounds/tone" loop="yes" volume=".3"/>)");
  EXPECT_TRUE(Clone(Assets::Load<Node>("Lamp"))->Get<AudioSource>()->IsPlaying());
}

TEST_F(AudioTest, IsHeardInALoopWithoutGapsAndFadesWhenStopped) {
  WriteTone("tone", 0.1);
  ASSERT_TRUE(AudioOutput::Listen());
  const Ref<AudioSource> source = Source("tone");
  source->SetLoop(true);
  EXPECT_EQ(Hear(0.1).loudest, 0);
  source->Play();
  Hear(0.1);
  const Heard loop = Hear(1);
  // The peak is 32,000 * 0.5 of 32,768, about 0.49. The steepest step of such a wave is 2 * pi /
  // 90 of that, about 0.07, so a limit of 0.08 leaves little room for a click.
  EXPECT_NEAR(loop.loudest, 0.49f, 0.02f) << "as loud as it was recorded";
  EXPECT_LT(loop.steepest, loop.loudest * 0.08f) << "the tone's own slope is 0.07";

  AudioListener::SetPause(true);
  // The first tenth of a second may still fade, but the next one must be silent.
  EXPECT_LT(Hear(0.1).steepest, loop.loudest * 0.08f) << "an advertisement cuts in without a click";
  EXPECT_EQ(Hear(0.1).loudest, 0);
  AudioListener::SetPause(false);
  Hear(0.1);
  EXPECT_GT(Hear(0.1).loudest, 0.1f);

  source->Stop();
  EXPECT_LT(Hear(0.35).steepest, loop.loudest * 0.08f) << "it must not click";
  EXPECT_EQ(Hear(0.1).loudest, 0);
}

TEST_F(AudioTest, TakesClimbWhenAskedForAgainSoon) {
  // Each take has its own volume, so the loudness tells which of them was played.
  for (const auto& [name, volume] : {std::pair("coin", 0.1), {"coin~2", 0.2}, {"coin~3", 0.3}, {"coin~4", 0.4}, {"coin~5", 0.5}, {"coin~6", 0.6}})
    WriteTone(name, 0.1, volume);
  ASSERT_TRUE(AudioOutput::Listen());
  const Ref<AudioSource> source = Source("coin");
  const auto loudness = [&] {
    // The 0.2 seconds heard are longer than a take, so no call overlaps the next one.
    source->Play();
    return Hear(0.2).loudest;
  };
  const float first = loudness(), second = loudness();
  EXPECT_GT(second, first * 1.5f);
  float last = second;
  // The bar rises by 0.05 with each take, while the takes rise by about 0.1. Take 3 must beat the
  // second one, take 4 must beat that value plus 0.05, and so on.
  for (int take = 3; take <= 6; take++) EXPECT_GT(loudness(), std::exchange(last, last + 0.05f)) << take;
  EXPECT_NEAR(loudness(), second, 0.01f) << "at the top the last five go round";
  // After a long enough rest the climb starts again from the first take.
  Run(6);
  EXPECT_NEAR(loudness(), first, 0.01f);
}

TEST_F(AudioTest, MusicIsReadBesideTheFrames) {
  WriteTone("music", 10);
  ASSERT_TRUE(AudioOutput::Listen());
  const Ref<AudioSource> source = Source("music");
  source->SetLoop(true);
  source->Play();
  // Measured by the real clock, because the reading beside the frames doesn't follow the time of
  // the game. The limit keeps a failure from hanging the test.
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (Hear(kFrame).loudest == 0 && std::chrono::steady_clock::now() < end) std::this_thread::yield();
  EXPECT_GT(Hear(0.1).loudest, 0.1f);
}

TEST_F(AudioTest, ABrokenFileIsNamedAndStaysSilent) {
  WriteAsset("Sounds/bad.wav", "RIFF....WAVEfmt ");
  EXPECT_FALSE(Assets::Load<AudioClip>("Sounds/bad"));
  ExpectLogged("bad.wav: it holds no sound");
}
