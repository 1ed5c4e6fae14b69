/*
 * Builds a small app out of written assets, so that tests can drive the navigator with screens
 * that log what they are told. SetUp writes the scene list, the files it names and a few popup
 * templates; Start then loads the scene. From there on the screens append their events to one
 * shared string, which Told hands out and empties. An asset has to be written before the load that
 * reads it.
 */
#include "tests/app/app_rig.h"

#include "game/player/game_data.h"
#include "tests/home/quiet_home.h"

namespace {

Static<std::string> told;

// Each screen keeps its own behaviour, since these overrides pass the call on to Base, except for
// OnKeyBack.
template <class Base>
class Telling : public Base {
 public:
  void OnEnter(bool isAnim) override {
    Tell(isAnim ? "enter" : "enter-at-once");
    // Base is a template parameter, so its members are found only through this->.
    if (this->Parameter()) Tell("got-" + this->Parameter().Text());
    Base::OnEnter(isAnim);
  }
  void OnExit(bool isAnim) override {
    Base::OnExit(isAnim);
    Tell(this->Parameter() ? "exit-with-parameter" : "exit");
  }
  // The key is logged and goes no further, so pressing back closes nothing here.
  void OnKeyBack() override { Tell("back"); }
  void OnAppear() override {
    Base::OnAppear();
    Tell("appear");
  }
  void OnTapped() { Tell("tapped"); }

 private:
  void Tell(const std::string& what) { *told += this->Name() + ":" + what + " "; }
};

class TellingState : public Telling<GameState> {
  COMPONENT(TellingState, GameState)
};
class TellingHome : public Telling<StateHome> {
  COMPONENT(TellingHome, StateHome)
};
DESCRIBE(TellingState, OPERATIONS(OnTapped))
DESCRIBE(TellingHome, OPERATIONS(OnTapped))

}   // namespace

std::string AppRig::Told() { return std::exchange(*told, ""); }

void AppRig::SetUp() {
  Rig::SetUp();
  WriteAsset("settings/scenes.xml",
             R"(<SceneList><scenes number="2" name="Main" files="test/Navigator;test/Home;test/Game;test/MiniGame;test/Setting"/></SceneList>)");
  WriteAsset("test/Navigator.xml", R"(
    <StateManager name="StateManager" states="/Home;/Game;/MiniGame" popups="/Setting" StateHome="/Home" Shield="Shield/Area">
      <Canvas name="Shield" with="GraphicRaycaster" sortingOrder="1000"><Graphic name="Area"/></Canvas>
    </StateManager>)");
  WriteAsset("test/Home.xml", R"(
    <TellingHome name="Home" moveablePanel="Panel"><Image name="Panel" with="Button" onClick="OnTapped"/></TellingHome>)");
  for (const std::string name : {"Game", "MiniGame", "Setting"})
    WriteAsset("test/" + name + ".xml",
               "<TellingState name='" + name + "' moveablePanel='Panel'><Image name='Panel' rect='center 0 0 600 600'/></TellingState>");
  // These live only as templates and are destroyed when they close. Setting belongs to the scene
  // and is merely hidden.
  for (const char* name : {"A", "B", "C"}) WritePopup(name);
  GameData::SetCurrentLevel(3);
  KeepHomeQuiet();
}

void AppRig::WritePopup(const std::string& name, const std::string& inside) {
  WriteAsset("States/" + name + ".xml",
             R"(<TellingState moveablePanel="Panel"><Image name="Panel" rect="center 0 0 600 600">)" + inside + "</Image></TellingState>");
}

void AppRig::Start(double seconds) {
  // The number that settings/scenes.xml gives to the scene Main.
  Scene::Load(2);
  Run(seconds);
}
