/*
 * Checks the life of nodes and components, the templates they are made from, their places and the
 * change of scenes. Teller writes its hooks and operations into one shared string, and Told hands
 * that over and empties it, so a test compares the exact order of calls since its last look.
 * Templates are written with WriteAsset and loaded, which runs no hooks yet; these come with
 * Clone, and the later ones need Frames.
 */
#include "engine/scene/scene.h"

#include "engine/scene/assets.h"
#include "engine/scene/follow.h"
#include "tests/rig/rig.h"

namespace {

Static<std::string> told;

// Its fields steer what happens: says is told in each update, or makes the update throw if it is
// "fail", and hides switches the node off while it is being created.
class Teller : public Component {
  COMPONENT(Teller, Component)
 public:
  std::string says;
  Ref<Teller> other;
  Ref<Node> target;
  bool hides = false;
  Event<int> onTold;
  void Tell(std::string text) { *told += text + " "; }
  // Clones carry "(Clone)" in their name; cutting it off lets the tests expect the names from the
  // template.
  void TellHook(const std::string& hook) { Tell(ReplaceAll(Name(), "(Clone)", "") + ":" + hook); }
  void TellNumber(int number) { Tell(std::to_string(number)); }

 protected:
  void OnCreate() override {
    TellHook("create");
    if (hides) SetActive(false);
  }
  void OnEnable() override { TellHook("on"); }
  void OnStart() override { TellHook("start"); }
  void OnUpdate() override {
    if (says == "fail") throw std::runtime_error("on purpose");
    if (!says.empty()) Tell(says);
  }
  void OnDisable() override { TellHook("off"); }
  void OnDestroy() override { TellHook("end"); }
};
// Templates can set the fields and call the operations named here; others are reported as unknown.
DESCRIBE(Teller, FIELDS(says, other, target, hides, onTold) OPERATIONS(Tell, TellNumber))

Static<Signal<std::string>> news;

// Follow ties the signal to this component, so there is no hook here that ends it. Switching off
// and on again must not leave it following twice.
class Reader : public Component {
  COMPONENT(Reader, Component)
  void OnEnable() override { Follow(news, this, &Reader::Read); }
  void Read(std::string text) { *told += text + " "; }
};
DESCRIBE(Reader)

class SceneTest : public Rig {
 public:
  std::string Told() { return std::exchange(*told, ""); }
  Ref<Teller> Make(const std::string& name, Ref<Node> parent = nullptr) { return Node::Make(name, parent)->Add<Teller>(); }
};

}   // namespace

TEST_F(SceneTest, HooksComeInTheirOrder) {
  WriteAsset("pair.xml", R"(<Teller name="a"><Teller name="b"/></Teller>)");
  const Ref<Node> made = Clone(Assets::Load<Node>("pair"));
  // Hooks go through the whole tree step by step: both are created, the parent first, before
  // either is switched on. Starts wait for the next frame.
  EXPECT_EQ(Told(), "a:create b:create a:on b:on ");
  Frames();
  EXPECT_EQ(Told(), "a:start b:start ");
  made->SetActive(false);
  made->SetActive(true);
  // Switching answers at once, and a second time on brings no second start.
  EXPECT_EQ(Told(), "a:off b:off a:on b:on ");
  Destroy(made);
  EXPECT_EQ(made->Name(), "a(Clone)") << "usable until the frame ends";
  // A destroyed node can still be used through its reference but is no longer found in the scene.
  EXPECT_FALSE(Scene::FindFirst<Teller>());
  EXPECT_EQ(Told(), "");
  Frames();
  EXPECT_EQ(Told(), "a:off b:off a:end b:end ");
  // References to a destroyed node turn empty by themselves.
  EXPECT_FALSE(made);
}

TEST_F(SceneTest, ComponentsFollowSignalsWhileTheyAreOn) {
  const Ref<Node> reader = Node::Make("reader");
  reader->Add<Reader>();
  news->Raise("one");
  reader->SetActive(false);
  news->Raise("two");
  reader->SetActive(true);
  news->Raise("three");
  EXPECT_EQ(Told(), "one three ");
  Destroy(reader);
  Frames();
  // A signal is false when nobody follows it, so the destroyed reader has left nothing behind.
  EXPECT_FALSE(*news);
}

TEST_F(SceneTest, HiddenObjectsWakeWhenFirstShown) {
  WriteAsset("hidden.xml", R"(<Teller name="a" active="no"><Teller name="b" hides="yes"/></Teller>)");
  const Ref<Node> made = Clone(Assets::Load<Node>("hidden"));
  Frames();
  EXPECT_EQ(Told(), "");
  made->SetActive(true);
  // b is created with its parent but hides itself in that very hook, so it is neither told on nor
  // off.
  EXPECT_EQ(Told(), "a:create b:create a:on ");
  Frames();
  made->Find("b")->SetActive(true);
  Frames();
  // b was created before, so showing it brings only on, and its start with the next frame.
  EXPECT_EQ(Told(), "a:start b:on b:start ");
  DestroyNow(made);
  EXPECT_FALSE(made);
  // DestroyNow doesn't wait for the end of the frame, so the hooks are told before it returns.
  EXPECT_EQ(Told(), "a:off b:off a:end b:end ");
}

TEST_F(SceneTest, ComponentsMayStartSwitchedOff) {
  WriteAsset("off.xml", R"(<Teller name="a" enabled="no"><Node name="b" with="Teller" Teller.enabled="no"/></Teller>)");
  const Ref<Node> made = Clone(Assets::Load<Node>("off"));
  Frames();
  // Unlike a node that isn't active, one whose component is switched off still has that component
  // created; on and start are held back.
  EXPECT_EQ(Told(), "a:create b:create ");
  made->Get<Teller>()->SetEnabled(true);
  EXPECT_EQ(Told(), "a:on ");
}

TEST_F(SceneTest, OneFailingHookStopsNoOther) {
  Make("a")->says = "fail";
  Make("b")->says = "b";
  Told();
  Frames(2);
  // The text begins with the starts; what counts is that b was updated in both frames although a
  // threw in each.
  EXPECT_TRUE(Told().ends_with("b b "));
  ExpectLogged("a (Teller): OnUpdate failed: on purpose");
  // The failure was logged in both frames, and one call strikes out one entry.
  ExpectLogged("a (Teller): OnUpdate failed: on purpose");
}

TEST_F(SceneTest, CopiesPointIntoThemselves) {
  // "b" is looked for below the node, "." is the node itself, and a leading "/" starts at the
  // scene's roots. In onTold a bare operation receives the raised number, and one with brackets
  // its own.
  WriteAsset(
      "linked.xml",
      R"x(<Teller name="a" other="b" target="/Outside/deep"><Teller name="b" other="." onTold="TellNumber; TellNumber(7); /Outside.SetActive(no)"/></Teller>)x");
  const Ref<Node> outside = Node::Make("Outside"), deep = Node::Make("deep", outside);
  const Ref<Node> first = Clone(Assets::Load<Node>("linked")), second = Clone(first);
  // The second is a copy of a copy: references within the tree must point into the new tree, while
  // those to the outside stay as they are.
  EXPECT_EQ(second->Get<Teller>()->other, second->Find("b")->Get<Teller>());
  EXPECT_EQ(second->Find("b")->Get<Teller>()->other, second->Find("b")->Get<Teller>());
  EXPECT_EQ(second->Get<Teller>()->target, deep);
  Told();
  const Ref<Teller> b = second->Find("b")->Get<Teller>();
  b->onTold.Add([](int i) { *told += "code" + std::to_string(i); });
  b->onTold.Raise(3);
  // Operations from the template run in their written order, before those added in code.
  EXPECT_EQ(Told(), "3 7 code3");
  EXPECT_FALSE(outside->ActiveSelf());
  // Clear removes what code has added; the operations from the template stay, as the next raise
  // shows.
  b->onTold.Clear();
  b->onTold.Raise(4);
  EXPECT_EQ(Told(), "4 7 ");
}

TEST_F(SceneTest, PartsTakeWhatTheirUserSays) {
  // A template's further attributes are its parameters with their defaults. "{mark}" is empty
  // unless the user gives it, and then the node with that condition is left out. Parts may use
  // parts: "ho" goes into "two", which passes "ho!" on to the teller.
  WriteAsset("parts/test.xml", R"(<Parts>
    <Template name="teller" words="hm" mark=""><Teller says="{words}"><Node name="mark" if="{mark}"/></Teller></Template>
    <Template name="two" words=""><Use template="teller" name="x" words="{words}!"/><Node name="y"/></Template>
  </Parts>)");
  WriteAsset(
      "user.xml",
      R"(<Node><Use template="teller" name="one" words="hi" mark="yes" Teller.hides="yes"><Node name="more"/></Use><Use template="two" name="both" words="ho"/></Node>)");
  // The loaded template is looked at without a clone, so hides is still just a value here.
  const Ref<Node> root = Assets::Load<Node>("user");
  EXPECT_EQ(root->Find("one")->Get<Teller>()->says, "hi");
  EXPECT_TRUE(root->Find("one")->Get<Teller>()->hides);
  EXPECT_TRUE(root->TryFind("one/mark"));
  EXPECT_TRUE(root->TryFind("one/more"));
  EXPECT_EQ(root->Find("both/x")->Get<Teller>()->says, "ho!");
}

TEST_F(SceneTest, ErrorsInTemplatesNameTheLineAndTheRemedy) {
  struct Case {
    const char *xml, *error;
  };
  // Loading reports to the log and doesn't throw, so each message is looked for there. The last
  // case asks for no more than the file's name, which leaves the parser's wording open.
  for (const Case& c : std::initializer_list<Case>{
           {"<Node>\n<Teler/></Node>", "bad.xml:2: there is no class 'Teler' (did you mean 'Teller'?)"},
           {"<Teller\n sayz='x'/>", "bad.xml:1: Teller has no field 'sayz' (did you mean 'says'?)"},
           {"<Teller>\n\n<Teller other='nobody'/></Teller>", "bad.xml:3: Teller has no 'nobody' below it"},
           {"<Teller onTold='Tel'/>", "has the operation 'Tel' (did you mean 'Tell'?)"},
           {"<Teller hides='maybe'/>", "bad.xml:1: hides: 'maybe' is not yes or no"},
           {"<Node><Use template='gone'/></Node>", "bad.xml:1: there is no part 'gone'"},
           {"<Node rect='middle 0 0 1 1'/>", "'middle' is not an anchor"},
           {"<Node>\n<Node></Node>", "bad.xml:"},
       }) {
    WriteAsset("bad.xml", c.xml);
    Assets::Load<Node>("bad");
    ExpectLogged(c.error);
  }
}

TEST_F(SceneTest, MovingToAnotherParentKeepsTheWorldPlace) {
  const Ref<Node> a = Node::Make("a"), b = Node::Make("b"), child = Node::Make("child", a);
  a->SetLocalPosition({1, 2, 3});
  a->SetLocalAngles({0, 90, 0});
  b->SetLocalScale({2, 2, 2});
  child->SetLocalPosition({0, 0, 1});
  const Vec3 place = child->Position();
  // The yaw of 90 turns the child's (0, 0, 1) into (1, 0, 0), which with its parent at (1, 2, 3)
  // makes (2, 2, 3).
  EXPECT_NEAR(place.x, 2, 1e-5);   // positive yaw turns the front to the right
  child->SetParent(b);
  EXPECT_NEAR(Distance(child->Position(), place), 0, 1e-5);
  // Under a parent scaled by 2, the world's 2 is a local 1.
  EXPECT_NEAR(child->LocalPosition().x, 1, 1e-5);
  EXPECT_NEAR(child->Angles().y, 90, 1e-3);
  // child stands below b by now, so this would close a ring.
  EXPECT_THROW(b->SetParent(child), std::invalid_argument);
}

TEST_F(SceneTest, AnglesTurnAboutZThenXThenY) {
  const Ref<Node> n = Node::Make("n");
  // 300 and 350 must come back as they are and not as -60 and -10.
  for (const Vec3 angles : {Vec3(10, 20, 30), Vec3(300, 350, 5), Vec3(0, 180, 0)}) {
    n->SetAngles(angles);
    EXPECT_NEAR(Distance(n->Angles(), angles), 0, 1e-2) << angles.x;
  }
  n->SetAngles({0, 90, 0});
  EXPECT_NEAR(n->Right().z, -1, 1e-5);
}

TEST_F(SceneTest, RectanglesFollowTheirParent) {
  const Ref<Node> canvas = Node::Make("canvas"), child = Node::Make("child", canvas);
  canvas->SetSizeDelta({1080, 1920});
  child->SetInsets(10, 20, 30, 40);
  EXPECT_EQ(child->Size(), Vec2({1040, 1860}));
  // The canvas lies around the origin, from -540 and -960. Insets count left, top, right, bottom:
  // -540 + 10 is -530, -960 + 40 is -920, and 1080 - 10 - 30 leaves 1040.
  EXPECT_EQ(child->WorldRect(), Rect({-530, -920, 1040, 1860}));
  canvas->SetSize({1080, 2340});
  EXPECT_EQ(child->Size().y, 2280);
  child->SetAnchors({1, 1}, {1, 1});
  child->SetAnchoredPosition({-100, -50});
  child->SetSize({40, 20});
  // The upper right corner of the taller canvas is (540, 1170), and the offset leads from there.
  EXPECT_EQ(child->Position(), Vec3(440, 1120));
}

TEST_F(SceneTest, ScenesReferToEachOthersFiles) {
  // Scene 2 is made of two files whose roots name each other, so neither reference can be resolved
  // until both files are there.
  WriteAsset("settings/scenes.xml", R"(<SceneList><scenes number="0" files="boot"/><scenes number="2" files="home;game"/></SceneList>)");
  WriteAsset("boot.xml", R"(<Teller name="Boot"/>)");
  WriteAsset("home.xml", R"(<Teller name="Home" other="/Game/Teller"/>)");
  WriteAsset("game.xml", R"(<Teller name="Game" other="/Home"/>)");
  Scene::Load(0);
  const Ref<Node> kept = Node::Make("kept");
  Scene::Keep(kept);
  Told();
  SceneLoad load = Scene::LoadAsync(2);
  load.AllowActivation(false);
  Frames(10);
  // A load that may not take over yet stops at 0.9, and the old scene stays the active one.
  EXPECT_FLOAT_EQ(load.Progress(), 0.9f);
  EXPECT_EQ(Scene::Active(), 0);
  load.AllowActivation(true);
  Told();
  Frames(1);
  EXPECT_FALSE(load.Running());
  // The change takes a single frame: the old scene ends before the new one is created, and the new
  // one starts within the same frame.
  EXPECT_EQ(Told(), "Boot:off Boot:end Home:create Game:create Home:on Game:on Home:start Game:start ");
  EXPECT_EQ(Find<Teller>("Home")->other, Find<Teller>("Game"));
  EXPECT_EQ(Find<Teller>("Game")->other, Find<Teller>("Home"));
  EXPECT_TRUE(kept);
}

TEST_F(SceneTest, PathsNeverLeaveTheAssets) {
  // The paths climb out at once, start at the root, climb out after going down, are empty, or hold
  // a backslash, which parts folders on Windows.
  for (const char* path : {"../secret", "/etc/passwd", "a/../../b", "", "a\\b"}) EXPECT_FALSE(Assets::FindFile(path, {".xml", ""})) << path;
}
