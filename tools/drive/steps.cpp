/*
 * Turns a line of a script into an action on the running game. Run splits the line into words,
 * looks the first one up in kSteps, checks the number of arguments and calls the step's function;
 * whatever goes wrong is thrown as a Failure with a text for the script's author. Open and
 * OfferCheats only note what is wanted, so they come before Start, which acts on it and is called
 * again by the step restart. CollectLog moves the game's log into logged, where it waits for the
 * step log.
 */
#include "tools/drive/steps.h"

#include <cstdio>
#include <functional>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/input.h"
#include "engine/device/links.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/app/toast.h"
#include "game/board/game_logic_controller.h"
#include "game/devtools/cheat_editor.h"
#include "game/levels/local_model_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "services/service.h"
#include "tools/drive/bot.h"
#include "tools/drive/player.h"

namespace {

using Steps::Failure;
using Words = std::vector<std::string>;

std::vector<LogEntry> logged;
std::string opened;   // the path of the template that is shown alone
// Like opened, this outlasts a restart, because Start reads both again.
bool offersCheats = false;

// ---------------------------------------------------------------- reading

Words WordsOf(const std::string& line) {
  Words words;
  // A # begins a comment only where a word would begin: a#b is one word, and a # within quotes is
  // kept.
  for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != std::string::npos && line[at] != '#';) {
    // Once the step and its key are read, the rest of the line is a single word, with blanks,
    // quotes and # alike. So a comment can't follow on such a line.
    if (words.size() == 2 && (words[0] == "remote" || words[0] == "answer")) {   // JSON has quotes of its own
      words.emplace_back(Trim(line.substr(at)));
      break;
    }
    const bool quoted = line[at] == '"';
    const size_t start = quoted ? at + 1 : at;
    // A quoted word ends at the next quote, for there is no way to escape one; an unquoted word
    // ends at a blank. From expect A "Level 5" come the three words expect, A and Level 5.
    const size_t end = line.find_first_of(quoted ? "\"" : " \t\r", start);
    if (quoted && end == std::string::npos) throw Failure("a closing \" is missing");
    words.push_back(line.substr(start, end == std::string::npos ? end : end - start));
    // Adding quoted steps over the closing quote, which would otherwise open a new word.
    at = end == std::string::npos ? line.size() : end + quoted;
  }
  return words;
}

double Number(const std::string& text) {
  const auto number = ParseDouble(text);
  // The upper limit matters to callers that cast the result to int without a check: 1e7 still
  // fits.
  if (!number || *number < 0 || *number > 1e7) throw Failure("'" + text + "' is no number from 0 on");
  return *number;
}
Vec2 Point(const std::string& x, const std::string& y) { return {static_cast<float>(Number(x)), static_cast<float>(Number(y))}; }

// Joins two manners of failing: Player returns the reason as text, while a step has to throw to
// stop the script.
void Expect(const std::string& why) {
  if (!why.empty()) throw Failure(why);
}

// ---------------------------------------------------------------- looking

Ref<Node> Find(const std::string& path) {
  if (const Ref<Node> node = Scene::TryFind(path)) return node;
  // The rest only serves the message. For Home/Panel/Plya the children of Home/Panel are offered
  // as likely names; if there is no slash or no such parent, the roots are.
  const size_t slash = path.rfind('/');
  const Ref<Node> parent = slash == std::string::npos ? nullptr : Scene::TryFind(path.substr(0, slash));
  std::vector<std::string> names;
  for (const Ref<Node>& node : parent ? parent->Children() : Scene::Roots()) names.push_back(node->Name());
  throw Failure("the scene has no '" + path + "'" + DidYouMean(path.substr(slash + 1), names));
}

std::string TextAt(const std::string& path) {
  // Hidden objects count as well, so a text found here need not be visible.
  const Ref<Text> text = Find(path)->TryGetBelow<Text>(Node::Hidden::Included);
  if (!text) throw Failure("'" + path + "' shows no text");
  return text->ShownText();
}

void PrintTree(const Ref<Node>& node, int depth) {
  // This is the node's own switch. Children of a hidden node carry no mark unless they are
  // switched off themselves.
  std::string line = std::string(static_cast<size_t>(depth) * 2, ' ') + node->Name() + (node->ActiveSelf() ? "" : "  (hidden)") + " ";
  for (const Ref<Component>& component : node->Components()) line += " " + component->Type().name + (component->IsEnabled() ? "" : "(off)");
  std::puts(line.c_str());
  for (const Ref<Node>& child : node->Children()) PrintTree(child, depth + 1);
}

void Tree(const Words& words) {
  if (words.size() > 1) return PrintTree(Find(words[1]), 0);
  for (const Ref<Node>& root : Scene::Roots()) PrintTree(root, 0);
}

void PrintLog(const Words&) {
  for (const LogEntry& entry : logged)
    std::printf("%s%s\n", entry.level == LogLevel::Error ? "error: " : entry.level == LogLevel::Warning ? "warning: " : "", entry.text.c_str());
  logged.clear();
}

void PrintCalls(const Words&) {
  for (const Services::Call& call : Services::TakeCalls()) std::puts(Services::ToText(call).c_str());
}

std::string Template(const std::string& name) {
  std::vector<std::string> names;
  for (const std::string& path : Assets::List("")) {
    // Takes a full path or the end of one after a slash. Where two templates share a name the
    // first in the list wins, and a longer path picks the other. Files without an .xml are passed
    // over.
    if (path == name || path.ends_with("/" + name)) {
      if (Assets::FindFile(path, {".xml"})) return path;
    }
    names.push_back(path.substr(path.rfind('/') + 1));
  }
  throw Failure("no template is called '" + name + "'" + DidYouMean(name, names));
}

// ---------------------------------------------------------------- changing

void StoreEntry(const Words& words) {
  const std::string& key = words[1];
  if (words.size() == 2) {
    const std::string type = Store::TypeOf(key);
    if (type.empty()) throw Failure("nothing is stored under '" + key + "'");
    // Any type but int and float is read as text.
    const std::string value = type == "int" ? ToText(Store::GetInt(key)) : type == "float" ? ToText(Store::GetFloat(key)) : Store::GetText(key);
    std::printf("%s %s\n", type.c_str(), value.c_str());
    return;
  }
  // Run lets one to three arguments through, as type and value are both optional to it. That they
  // go together is checked only here.
  if (words.size() == 3) throw Failure("a type is missing: store KEY int|float|text VALUE");
  const std::string &type = words[2], &value = words[3];
  if (type == "text") return Store::SetText(key, value);
  const auto whole = ParseInt(value);
  const auto number = ParseFloat(value);
  if (type == "int" && whole) return Store::SetInt(key, *whole);
  if (type == "float" && number) return Store::SetFloat(key, *number);
  throw Failure(type == "int" || type == "float" ? "'" + value + "' is no " + type : "there is no type '" + type + "', only int, float and text");
}

void SetDate(const Words& words) {
  const auto date = DateTime::ParseIso(words[1]);
  if (!date) throw Failure("'" + words[1] + "' is no date like 2026-10-20T10:00");
  Time::SetNow(*date);
}

// The local service reads this file at the next fetch.
void SetRemoteValue(const Words& words) {
  const Json::Result value = Json::Read(words[2]);
  if (!value) throw Failure("the value is no JSON (" + value.error + "); a text stands in quotes: remote SpecialLevel \"5|10\"");
  constexpr const char* kFile = "remote_config.json";
  const auto own = Files::Read(kFile);
  // The first change starts from the settings that come with the game, so the other keys keep
  // their values. Later ones build on the file in the data folder.
  const Value all = Json::Parse(own ? *own : Assets::ReadFile("settings/remote_config", {".json"}).value_or("{}"));
  const ValueMap values = all.Is<ValueMap>() ? all.Get<ValueMap>() : ValueMap();
  values.Set(words[1], value.value);
  if (!Files::Write(kFile, Json::Write(values, Json::Layout::Indented))) throw Failure("the data folder can't be written");
}

void SetAnswer(const Words& words) {
  Services::Script script;
  if (!FromJson(words[2], script)) throw Failure("it is no JSON object like {\"failure\": \"no fill\", \"calls\": 1}");
  Services::SetScript(words[1], script);
}

void Restart(const Words&) {
  const Random chances = GameRandom();   // another day isn't the same day again
  Frame::Restart();
  GameRandom() = chances;
  // Closed between the two lives of the app, so that the new one does not go on with the store
  // that the old one had open.
  Store::Close();
  Steps::Start();
}

void Cheat(const Words& words) {
  std::vector<std::string> labels;
  for (const CheatEditor::Cheat& cheat : CheatEditor::All()) {
    labels.push_back(cheat.label);
    if (cheat.label != words[1]) continue;
    // A cheat without a function is found all the same; it does nothing and does not fail.
    if (cheat.run) cheat.run();
    return;
  }
  throw Failure("the panel has no button '" + words[1] + "'" + DidYouMean(words[1], labels));
}

// ---------------------------------------------------------------- playing by itself

int LevelNumber(const std::string& text) {
  const double number = Number(text);
  // A fraction is cut off later: 2.9 is level 2. The upper limit also keeps the seeds in
  // CountWins, level * 1000 and the number of the try, within an int.
  if (number < 2 || number > 100000) throw Failure("a level has a number from 2 on: the first one is the tutorial");
  return static_cast<int>(number);
}

// Where nothing opens by itself.
void ShowHome(const Words& words) {
  // The player and the remote value are in place before the restart, so that the new start finds
  // them. The remote value is written to the data folder and stays there for later steps.
  Bot::Become(LevelNumber(words[1]));
  SetRemoteValue({"remote", "AutoShowLimit", "0"});
  Restart(words);
  // Initialized is asked first, for just after a restart the manager need not be there yet.
  const auto isThere = [] { return StateManager::Initialized && StateManager::I()->CurrentStateName() == "Home" && !StateManager::I()->IsBusy(); };
  // Waits at most 1200 frames, which are 20 s of simulated time.
  for (int i = 0; i < 1200 && !isThere(); i++) Player::Frames();
  if (!isThere()) throw Failure("home does not open");
  Player::Run(3);   // its buttons come one after the other
}

void PourLevel(const Words& words) {
  Bot::Begin(LevelNumber(words[1]));
  for (int i = 0; i < 1800 && GameLogicController::I()->IsSpawning(); i++) Player::Frames();
  // Uncover names a cover even if it could not close it, hence the limit of 10. The second in
  // between leaves a popup time to go and the next one time to come.
  for (int i = 0; i < 10 && !Player::Uncover().empty(); i++) Player::Run(1);   // what home had opened lies over the level
}

// Without a level: the one that has begun, which keeps the player's own progress.
void PlayLevel(const Words& words) {
  // The stored progress is one less than the level's number: 28 means that level 29 is in play.
  const int level = words.size() > 1 ? LevelNumber(words[1]) : GameData::GetCurrentLevel() + 1;
  if (words.size() > 1) Bot::Begin(level);
  const auto hasBegun = [] { return StateManager::I()->CurrentStateName() == "Game" && !GameLogicController::I()->IsComplete(); };
  for (int i = 0; i < 600 && !hasBegun(); i++) Player::Frames();   // the last one's end still shows
  if (!hasBegun()) throw Failure("no level is in play: press PLAY or NEXT first");
  // The bot's seed is drawn from the game's own chances, so --seed settles its hand along with the
  // level.
  const Bot::Game game = Bot(static_cast<uint64_t>(GameRandom().Range(0, 1 << 30))).Play();
  // Only a covered board stops the script. A lost level is a result like a won one and is printed.
  if (game.end == PlayEnd::Covered) throw Failure("'" + game.covered + "' covers the board, and nothing closes it");
  std::printf("level %d: %s after %.0f s and %d taps, %.0f s left, at most %d in the tray\n", level, ToText(game.end).c_str(), game.seconds,
              game.taps, game.secondsLeft, game.fullestTray);
}

// With the tool that the game has for it, which plays on by itself.
void Photograph(const Words& words) {
  const int from = LevelNumber(words[1]), to = LevelNumber(words[2]);
  const auto file = [](int level) { return Format("Screenshots/level_{0}.jpeg", level); };
  // The loop below knows a finished picture by its file being there, so one from an earlier run
  // would pass for new.
  for (int level = from; level <= to; level++) Files::Delete(file(level));
  // The pictures are drawn, so graphics must be there before the first pour.
  Expect(Player::OpenEyes());
  Bot::Begin(from);
  Player::Run(5);
  if (!Player::Uncover().empty()) Player::Run(1);   // an event's news would lie over all pictures
  GameLogicController::ScreenshotMode = true;
  Bot::Begin(from);   // only a pour that begins in this mode is photographed
  for (int level = from; level <= to; level++) {
    // Each level has up to 3600 frames, a minute of simulated time, to leave its picture.
    for (int i = 0; i < 3600 && !Files::Exists(file(level)); i++) Player::Frames();
    if (!Files::Exists(file(level))) throw Failure("there is no picture of level " + ToText(level));
    std::puts((Files::Folder() + "/" + file(level)).c_str());
    PlayerDataManager::DecreaseValue(PlayerDataEnum::RemainingLevelCategoryByNewPack);   // as after a win, or new toys push out all themes
  }
  GameLogicController::ScreenshotMode = false;
}

// A line a level; several of these may run side by side. A try is the same game each time it is played: more tries begin after the last ones.
void CountWins(const Words& words) {
  const int from = LevelNumber(words[1]), to = LevelNumber(words[2]), tries = static_cast<int>(Number(words[3]));
  const int first = words.size() > 4 ? static_cast<int>(Number(words[4])) : 0;
  for (int level = from; level <= to; level++) {
    std::map<PlayEnd, int> ends;
    double left = 0, longest = 0, tray = 0;
    for (int i = first; i < first + tries; i++) {
      // Seeded before Begin, so that the pour depends on level and try alone: try 2 of level 30
      // has the seed 30002, however many games came before.
      GameRandom().Seed(static_cast<uint64_t>(level * 1000 + i));
      Bot::Begin(level);
      // The seed also sets the bot's pace through its remainder by 5, so five tries in a row go
      // through all five paces.
      const Bot::Game game = Bot(static_cast<uint64_t>(i + 1)).Play();
      ends[game.end]++;
      tray += game.fullestTray;
      longest = std::max(longest, game.seconds);
      // Summed as a share of the level's time, so that short and long levels compare: 60 s left of
      // 240 count as 0.25. Only won games add to it.
      if (game.end == PlayEnd::Won) left += game.secondsLeft / LocalModelManager::Instance()->LevelDataModel->GetBean(level)->Time;
    }
    const int won = ends[PlayEnd::Won];
    // A game that ended Covered has no column of its own, so the counts can add up to less than
    // the tries. Time left is an average over the wins, and 0 if there were none.
    std::printf("%d won %.0f%% time-up %d tray-full %d stuck %d left %.0f%% tray %.1f longest %.0f s\n", level, 100.0 * won / tries,
                ends[PlayEnd::TimeUp], ends[PlayEnd::TrayFull], ends[PlayEnd::Stuck], won ? 100 * left / won : 0.0, tray / tries, longest);
    // A level takes a while, and its line should show at once even when the output goes to a file
    // or a pipe.
    std::fflush(stdout);
    // Throws the log of these games away: it would pile up over many tries, and CollectLog would
    // print their errors.
    Log::Take();
  }
}

// ---------------------------------------------------------------- all steps

struct Step {
  const char* name;
  // Run counts the arguments from this text, so it is more than help: exactly one blank stands
  // between two of them, and each optional one has a bracket of its own.
  const char* arguments;   // those in brackets may be left out
  const char* help;
  void (*run)(const Words& words);
};

// Run has counted the words before a function here is called, so the required ones can be read by
// index without a check. Optional ones need a look at the size first.
constexpr Step kSteps[] = {
    {"run", "SECONDS", "lets time pass", [](const Words& w) { Player::Run(Number(w[1])); }},
    {"tap", "PATH", "presses the middle of an object: tap Home/Panel/Play", [](const Words& w) { Expect(Player::Tap(w[1])); }},
    {"tap-model", "ID", "presses the topmost object of that kind: tap-model 4_apple", [](const Words& w) { Expect(Player::TapModel(w[1])); }},
    {"tap-at", "X Y", "presses a point: pixels from the lower left corner", [](const Words& w) { Player::TapAt(Point(w[1], w[2])); }},
    {"onward", "", "presses what leads to the next level, and tells which button that was",
     [](const Words&) { std::puts(Player::Onward().c_str()); }},
    {"drag", "X1 Y1 X2 Y2 SECONDS", "moves the finger", [](const Words& w) { Player::Drag(Point(w[1], w[2]), Point(w[3], w[4]), Number(w[5])); }},
    {"home", "LEVEL", "starts anew at home, where nothing opens by itself, for a player who has come that far", ShowHome},
    {"level", "LEVEL", "pours a level, for a player who has come that far", PourLevel},
    {"play", "[LEVEL]", "plays a level, or the one that has begun, like a person, through touches", PlayLevel},
    {"wins", "FROM TO TRIES [FIRST]", "plays these levels so many times each, and tells how often they are won", CountWins},
    {"photograph", "FROM TO", "pours these levels and keeps a picture of each in the data folder", Photograph},
    {"press", "X Y", "lays the finger there, or moves it there, and leaves it",
     [](const Words& w) { Input::ReportPointer(Point(w[1], w[2]), true), Player::Frames(); }},
    {"release", "", "lifts it", [](const Words&) { Input::ReportPointer(Input::PointerPosition(), false), Player::Frames(); }},
    {"type", "TEXT", "types into the field that was tapped", [](const Words& w) { Input::ReportText(w[1]), Player::Frames(); }},
    {"back", "", "the device's back key", [](const Words&) { Player::Back(); }},
    {"pause", "", "the app leaves the screen", [](const Words&) { Frame::Pause(); }},
    {"resume", "", "and comes back", [](const Words&) { Frame::Resume(); }},
    {"restart", "", "ends the app and starts it with the same data", Restart},
    {"shot", "FILE.png", "draws what is to be seen", [](const Words& w) { Expect(Player::Shot(w[1])); }},
    {"series", "FILE.png SECONDS COUNT [PATH]", "draws what happens meanwhile, as so many pictures of the screen or of one object",
     [](const Words& w) { Expect(Player::Series(w[1], Number(w[2]), static_cast<int>(Number(w[3])), w.size() > 4 ? w[4] : "")); }},
    {"win", "", "wins the level in play", [](const Words&) { GameLogicController::I()->CheatNextLevel(); }},
    {"text", "PATH", "prints the text shown there", [](const Words& w) { std::puts(TextAt(w[1]).c_str()); }},
    {"expect", "PATH TEXT", "fails unless this text is shown there",
     [](const Words& w) {
       // The whole text has to match, capitals and blanks included.
       if (const std::string shown = TextAt(w[1]); shown != w[2]) throw Failure("'" + w[1] + "' shows \"" + shown + "\", not \"" + w[2] + "\"");
     }},
    {"tree", "[PATH]", "prints the living objects", Tree},
    {"log", "", "prints what was logged since the last time", PrintLog},
    {"calls", "", "prints what outside services were asked since the last time", PrintCalls},
    {"date", "2026-10-20T10:00", "sets the device's clock", SetDate},
    {"offline", "", "the network goes", [](const Words&) { Device::SetConnected(false); }},
    {"online", "", "and comes back", [](const Words&) { Device::SetConnected(true); }},
    {"link", "ADDRESS", "a link into the game: link quinberry://open?event_offer", [](const Words& w) { Links::Arrive(w[1]); }},
    {"popup", "NAME [PARAMETER]", "opens a popup over the current screen: popup FeatureNotification level_chest",
     [](const Words& w) { StateManager::I()->LoadPopup(w[1], w.size() > 2 ? Value(w[2]) : Value()); }},
    {"cheat", "LABEL", "what that button of the testers' panel does: cheat \"Add 100 coin\"", Cheat},
    {"tool", "NAME", "puts a screen of assets/DevTools into the running game: tool ObjectCount",
     [](const Words& w) { Clone(Assets::Load<Node>(Template("DevTools/" + w[1]))); }},
    {"cheats", "", "opens the panel: its buttons are CheatPanel(Clone)/Panel/View/Content/Button LABEL", [](const Words&) { CheatEditor::Open(); }},
    {"toast", "TEXT", "says something in passing",
     [](const Words& w) { Expect(Toast::Instance() ? "" : "there is no toast"), Toast::Instance()->ShowToast(w[1]); }},
    {"screen", "WIDTH HEIGHT [DENSITY]", "another phone, or a tablet with so many dots an inch",
     [](const Words& w) {
       const Vec2 size = Point(w[1], w[2]);
       if (size.x < 1 || size.y < 1 || size.x > 8192 || size.y > 8192) throw Failure("a screen has 1 to 8192 pixels a side");
       // The density shrinks with the shorter side: 720 by 1600 gets 280 dots an inch, and 720 /
       // 280 is as many inches as 1080 / 420.
       const float inTheHand = 420 * std::min(size.x, size.y) / 1080;   // as large as a usual phone
       Screen::Set(static_cast<int>(size.x), static_cast<int>(size.y), w.size() > 3 ? static_cast<float>(Number(w[3])) : inTheHand);
       Player::Frames();
     }},
    {"safe", "LEFT TOP RIGHT BOTTOM", "pixels that a notch and system bars cover",
     [](const Words& w) {
       Screen::SetInsets(static_cast<float>(Number(w[1])), static_cast<float>(Number(w[2])), static_cast<float>(Number(w[3])),
                         static_cast<float>(Number(w[4])));
       Player::Frames();
     }},
    {"remote", "KEY JSON", "sets a remote value for the next fetch", SetRemoteValue},
    {"answer", "CALL JSON",
     "how a service answers from now on: {\"failure\": \"no fill\", \"delay\": 2, \"calls\": 1}, cancelled, silent, done, values", SetAnswer},
    {"store", "KEY [TYPE] [VALUE]", "prints a stored entry, or writes it as int, float or text", StoreEntry},
};

size_t Count(std::string_view text, char letter) { return static_cast<size_t>(std::count(text.begin(), text.end(), letter)); }

}   // namespace

void Steps::Run(const std::string& line) {
  const Words words = WordsOf(line);
  // Empty lines and those with only a comment do nothing.
  if (words.empty()) return;
  std::vector<std::string> names;
  for (const Step& step : kSteps) {
    names.push_back(step.name);
    if (words[0] != step.name) continue;
    const std::string_view arguments = step.arguments;
    // FILE.png SECONDS COUNT [PATH] has three blanks and one bracket, so at most 4 arguments and
    // at least 3. A step without arguments needs the case of its own, as no blanks would otherwise
    // mean one.
    const size_t most = arguments.empty() ? 0 : Count(arguments, ' ') + 1, least = most - Count(arguments, '[');
    if (words.size() - 1 < least || words.size() - 1 > most)
      throw Failure("it goes: " + std::string(Trim(std::string(step.name) + " " + step.arguments)));
    return step.run(words);
  }
  throw Failure("there is no step '" + words[0] + "'" + DidYouMean(words[0], names));
}

std::string Steps::Help() {
  std::string text;
  for (const Step& step : kSteps) {
    std::string call = std::string("  ") + step.name + " " + step.arguments;
    // The help texts line up at column 40; a longer call pushes its own further right, with two
    // blanks between.
    call.resize(std::max<size_t>(call.size() + 2, 40), ' ');
    text += call + step.help + "\n";
  }
  return text;
}

// The name is looked up at once, so the asset folders must be set by now, and an unknown name
// fails before the game starts.
void Steps::Open(const std::string& name) { opened = Template(name); }

void Steps::OfferCheats() { offersCheats = true; }

void Steps::Start() {
  if (offersCheats) Clone(Assets::Load<Node>("DevTools/CheatPanelOpener"));
  if (opened.empty()) return Scene::Load(0);
  if (opened.starts_with("DevTools/")) {   // these talk to the running game, and most to features that come later
    // Only where no level is stored, so that a player given with --data keeps his own.
    if (!Store::Has("level")) Store::SetInt("level", 29);
    Scene::Load(0);
    while (!StateManager::Initialized || StateManager::I()->IsBusy()) Player::Frames();
    Clone(Assets::Load<Node>(opened));
    return;
  }
  const Ref<Node> original = Assets::Load<Node>(opened);
  if (!original) throw Failure(opened + " is no template");
  Ref<Node> parent;
  // A template with neither canvas nor camera is put under a canvas made for it, with a raycaster
  // so that touches reach it. Any other stands in the scene by itself.
  if (!original->TryGet<Canvas>() && !original->TryGetBelow<Camera>(Node::Hidden::Included)) {   // a view of the world has canvases of its own
    parent = Node::Make("Screen");
    parent->Add<Canvas>();
    parent->Add<GraphicRaycaster>();
  }
  const Ref<Node> shown = Clone(original, parent);
  // Gives the copy the template's own name, so that a script can write Screen/NAME, or just NAME
  // where no canvas was made.
  shown->SetName(original->Name());
  // A template may be stored switched off, and alone in the scene nothing else would switch it on.
  shown->SetActive(true);
}

void Steps::CollectLog() {
  for (LogEntry& entry : Log::Take()) {
    // Errors show at once, even if the script never asks for the log. They are kept as well, so
    // the step log prints them again.
    if (entry.level == LogLevel::Error) std::fprintf(stderr, "error: %s\n", entry.text.c_str());
    logged.push_back(std::move(entry));
  }
}
