/*
 * Plays made-up films and strips and reports to the game through the callbacks it gave. PlayAdFilm
 * consults the test scripts, pauses the game and then either opens a film screen or, unattended,
 * lets the time pass without one. Both ways end in Reward and End, so the callbacks come in the
 * same order. The film screen knows only its countdown and its signals, and Open ties these to the
 * callbacks.
 */
#include "services/screens/ad_screens.h"

#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "services/screens/ad_film_screen.h"
#include "services/screens/system_sheet.h"

struct AdNetworkSamples {
  struct Entry {
    std::string name;
    AdNetworkSample sample;
    RECORD(Entry)
  };
  List<Entry> networks;
  RECORD(AdNetworkSamples)
};
DESCRIBE(AdNetworkSample, FIELDS(loadSeconds, rewarded, interstitial, banner))
DESCRIBE(AdNetworkSamples::Entry, FIELDS(name, sample))
DESCRIBE(AdNetworkSamples, FIELDS(networks))
DESCRIBE(AdStripView)
DESCRIBE(AdFilmScreen, FIELDS(closeButton) OPERATIONS(OnCloseClicked, OnGetClicked))

namespace {

constexpr float kCountdown = 5;
Static<int> shownFilms{0}, shownStrips{0};

// How a test wants it to go.
struct Plot {
  bool isRewarded = true;
  double late = 0, seconds = 0;
  explicit Plot(const ValueMap& values)
      : isRewarded(values.Get("reward").Get<bool>(true)), late(values.Get("late").Number()), seconds(values.Get("seconds").Number()) {}
};

void Call(const Action<>& action) {
  if (action) action();
}

// Resumes the game before OnClosed, so that the callback finds it running. A late reward is
// counted from here: with `late` at 1.5 it comes a second and a half after the closing.
void End(const AdFilm& film, const Plot& plot) {
  Frame::Resume();
  Call(film.OnClosed);
  if (film.hasReward && plot.isRewarded && plot.late > 0) Services::Later(plot.late, [=] { Call(film.OnRewarded); });
}

// Pays at once, and only if the reward isn't late. End has the opposite test on `late`, so a film
// pays through one of the two and never through both.
void Reward(const AdFilm& film, const Plot& plot) {
  if (film.hasReward && plot.isRewarded && plot.late <= 0) Call(film.OnRewarded);
}

void Open(const AdFilm& film, const Plot& plot) {
  const std::vector<std::string> brands = Assets::List("Ads/Films");
  // The films take turns: with three of them, the fourth showing has index 3 % 3 = 0 and is the
  // first again.
  const std::string& brand = brands.at(static_cast<size_t>((*shownFilms)++) % brands.size());
  const Ref<AdFilmScreen> screen = OpenOverGame(brand, "Frame/Close")->Get<AdFilmScreen>();
  // The handlers hold copies of `film` and `plot`, as they run long after this function has
  // returned.
  screen->Watched.Add([=] { Reward(film, plot); });
  screen->Clicked.Add([=] { Call(film.OnClicked); });
  screen->Closed.Add([=] { End(film, plot); });
}

}   // namespace

// ---------------------------------------------------------------- films

void AdFilmScreen::OnUpdate() {
  watched += Time::UnscaledDelta();   // the game under it may have stopped its own time
  // The exchange is reached only when the countdown is over. The first such frame finds false and
  // goes on, later ones find true and return, so Watched is raised once.
  if (watched < kCountdown || std::exchange(isOver, true)) return;
  closeButton->SetActive(true);
  Watched.Raise();
}

void AdFilmScreen::OnCloseClicked() {
  // A click before the end returns without setting isClosed, so it doesn't use up the real one.
  if (!isOver || std::exchange(isClosed, true)) return;
  Destroy(GetNode());
  Closed.Raise();
}

void PlayAdFilm(const std::string& call, AdFilm film) {
  Services::Record(call, {});
  auto own = Services::TakeScript(call);
  // The general script is taken only when the call has none of its own, so its count of calls
  // isn't used up needlessly.
  if (!own) own = Services::TakeScript("Ads.Show");   // whoever shows it
  const Services::Script script = own.value_or(Services::Script());
  // A silent script means that no callback comes at all, not even OnFailed. The game isn't paused
  // either.
  if (script.silent) return;
  Services::Later(script.delay, [=] {
    // A failure is reported before the pause, because End, which resumes the game, is not reached
    // on this way.
    if (!script.failure.empty()) return film.OnFailed ? film.OnFailed(script.failure) : void();
    const Plot plot(script.values);
    Frame::Pause();   // it covers the game like another app
    Call(film.OnShown);
    if (Services::IsAttended()) return Open(film, plot);
    // With `seconds` at 12 the game stays paused for twelve seconds of real time, and the reward
    // comes just before OnClosed, as on the screen.
    Services::Later(plot.seconds, [=] {
      Reward(film, plot);
      End(film, plot);
    });
  });
}

// ---------------------------------------------------------------- strips

void AdStrip::Show() {
  // Unattended no node is made, so IsShown stays false even after Show.
  if (node || !Services::IsAttended()) return;
  node = Clone(Assets::Load<Node>("Ads/Strips"));
  Scene::Keep(node);
  node->Get<AdStripView>()->Clicked.Add(onClicked);
  // All strips are children of one node and take turns: of four, the fifth showing picks 4 % 4 =
  // 0. The others are switched off.
  const int chosen = (*shownStrips)++ % node->ChildCount();
  for (int i = 0; i < node->ChildCount(); i++) node->Child(i)->SetActive(i == chosen);
}

// Emptying `node` makes IsShown false and lets a later Show make a new strip.
void AdStrip::Hide() { Destroy(std::exchange(node, nullptr)); }

const AdNetworkSample& SampleOf(const std::string& network) {
  static const AdNetworkSample none;
  if (const auto all = Assets::Load<AdNetworkSamples>("settings/ad_networks"))
    for (const AdNetworkSamples::Entry& entry : all->networks)
      if (entry.name == network) return entry.sample;
  // A network that isn't listed loads in no time and pays nothing. The object is static because a
  // reference to it is handed out.
  return none;
}
