/*
 * Plays the effects one after another, keeps a picture from early on and one from the end, and
 * then stops each and waits for its particles to go.
 */
#include "bench/heap_view.h"
#include "engine/render/particles.h"
#include "tests/ui/ui_rig.h"

// Every effect below assets/ shows something, ends by itself or when it is stopped, and leaves nothing.
TEST_F(UiRig, EffectsPlayAndEnd) {
  const HeapView view;
  std::vector<std::string> paths = Assets::List("Effects/Play");
  // An empty list would let the loop below pass with hardly anything tested.
  ASSERT_FALSE(paths.empty());
  for (const char* name : {"particle_explosion", "sparkles"}) paths.push_back(std::string("HomeButtons/Items/") + name);
  const Ref<Node> canvas = Open("");
  for (const std::string& path : paths) {
    SCOPED_TRACE(path);
    const Ref<Particles> effect = Clone(Assets::Load<Node>(path))->Get<Particles>();
    if (path.starts_with("HomeButtons")) effect->GetNode()->SetParent(canvas, Node::Keep::LocalPlace);
    if (path.ends_with("confetti")) effect->GetNode()->SetPose({-4, 0, -6}, Quat::Between({0, 1, 0}, {0.4f, 0.2f, 1}));
    for (int i = 0; i < 24; i++) {
      if (path.ends_with("butterfly_effect")) effect->GetNode()->SetPosition({i * 0.2f - 2, 0, std::sin(i * 0.3f)});
      Frames();
      if (i == 8) Shot("effect-early-" + ReplaceAll(path, "/", "-"));
    }
    EXPECT_GT(effect->Count(), 4);
    Shot("effect-" + ReplaceAll(path, "/", "-"));
    effect->Stop();
    Run(3);
    // Stop comes first and then time passes: particles already in flight may live on for a while,
    // but not beyond this run.
    EXPECT_FALSE(effect->IsAlive());
    // Removed before the next turn, so that each picture shows one effect.
    DestroyNow(effect->GetNode());
  }
}
