/*
 * Plays a clip of three still pictures into a sprite and reads from that sprite's name what is on
 * show. The tests follow a clip from preparing to its end, try one that doesn't exist, and destroy
 * a player in the middle of playing.
 */
#include "engine/audio/video_player.h"
#include "engine/scene/assets.h"
#include "tests/rig/rig.h"

class VideoTest : public Rig {
 public:
  // Ten pictures a second give each one 0.1 seconds and a whole round 0.3.
  Ref<VideoPlayer> Player() {
    WriteAsset("Videos/signs.xml", R"(<VideoClip framesPerSecond="10" frames="sign-home; sign-mail; sign-play"/>)");
    const Ref<VideoPlayer> player = Node::Make("video")->Add<VideoPlayer>();
    player->SetAutomaticStart(false);
    player->SetTarget(Assets::Load<Sprite>("panel"));
    return player;
  }
  static std::string Shown() { return Assets::Load<Sprite>("panel")->Name(); }
};

TEST_F(VideoTest, ShowsItsFramesInTheTarget) {
  const Ref<VideoPlayer> player = Player();
  player->SetClip(Assets::Load<VideoClip>("Videos/signs"));
  player->Prepare();
  // Preparing isn't done within the call; it needs frames to pass.
  EXPECT_FALSE(player->IsPrepared());
  Frames(2);
  EXPECT_TRUE(player->IsPrepared());
  EXPECT_EQ(Shown(), "panel");

  player->SetLoop(true);
  player->Play();
  EXPECT_EQ(Shown(), "sign-home");
  // 0.12 seconds fall into the second picture. With 0.3 more the clip stands at 0.42, one full
  // round and again 0.12.
  Run(0.12);
  EXPECT_EQ(Shown(), "sign-mail");
  Run(0.3);
  EXPECT_EQ(Shown(), "sign-mail") << "once around";
  // Without the loop the clip runs out and its last picture stays.
  player->SetLoop(false);
  Run(1);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_EQ(Shown(), "sign-play");
  // Taking the target away gives the sprite its own picture back.
  player->SetTarget(nullptr);
  EXPECT_EQ(Shown(), "panel");
}

TEST_F(VideoTest, AMissingClipHarmsNothing) {
  const Ref<VideoPlayer> player = Player();
  player->SetClip(Assets::Load<VideoClip>("Videos/none"));
  player->Prepare();
  player->SetFrame(3);
  player->Play();
  Run(0.1);
  EXPECT_FALSE(player->IsPlaying() || player->IsPrepared());
  player->Stop();
  EXPECT_EQ(Shown(), "panel");
}

TEST_F(VideoTest, ATemplateStartsItsVideoAndItsEndClearsTheScreen) {
  // Called only for the clip file it writes; the player it returns is never started.
  Player();
  WriteAsset("Cinema.xml", R"(<VideoPlayer clip="Videos/signs" loop="yes" target="panel"/>)");
  const Ref<Node> cinema = Clone(Assets::Load<Node>("Cinema"));
  Run(0.15);
  EXPECT_EQ(Shown(), "sign-mail");
  DestroyNow(cinema);
  EXPECT_EQ(Shown(), "panel");
}
