/*
 * Links the scheduled event to MagicCauldronGameEvent, which holds the state: configuration, saved
 * data and won levels are passed on to it. FetchConfig finds the running season, stashes it there
 * and has the local data set up. Coming home looks for a season that has begun meanwhile, and then
 * lets the cauldron refresh its icon and time. The rest draws the button at home, with its
 * countdown, dot, picture and bounce.
 */
#include "game/events/magic_cauldron/home/ge_button_magic_cauldron.h"

#include "engine/time/animator.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/schedule/event_season.h"
#include "game/events/schedule/game_event_config.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(GEButtonMagicCauldron, FIELDS(_objNotification, _rect, _txtTime, _img, btnAnimCtrl) OPERATIONS(ButtonOnClick))

static constexpr float kBetweenBounces = 4;

// ---------------------------------------------------------------- the event

static Shared<MagicCauldronRemoteConfig> RunningSeason() {
  const auto seasons = GameEventExtensions::FetchEvents<MagicCauldronRemoteConfig>(GameEventConstant::MAGIC_CAULDRON.Id);
  return FindRunning<MagicCauldronRemoteConfig>(seasons, Time::Now(), [](const auto& season) { return season.IsConfigValid(); });
}

void GEButtonMagicCauldron::FetchConfig() {
  const auto found = RunningSeason();
  const auto cauldron = MagicCauldronGameEvent::Instance();
  // Handed over even when no season was found, and the local data is set up in either case.
  cauldron->StashRemoteConfig(found);
  if (found) Log::Info(Format(" value {0} {1} {2}", ToText(found->IsInEvent()), found->startDate, found->endDate));
  cauldron->InitMagicCauldronLocalData();
}

// What can't be read leaves the player what he has. Only a deleted account sends nothing at all.
void GEButtonMagicCauldron::SetData(const std::string& data) {
  auto record = data.empty() ? MagicCauldronData::DefaultValue() : MagicCauldronData::FromText(data);
  if (!record) return Log::Warning("The cauldron's state of the cloud can't be read");
  MagicCauldronGameEvent::Instance()->OnSetData(std::move(*record));
}
std::string GEButtonMagicCauldron::GetData() const { return MagicCauldronGameEvent::Instance()->GetMCauldronLocalData(); }

void GEButtonMagicCauldron::CompleteLevel(const ValueMap& parameters) {
  // The key is the event's own id, as the rule for won levels writes it. A call without it brings
  // no elixirs.
  if (parameters && parameters.Has(GameEventType().Id))
    MagicCauldronGameEvent::Instance()->IncreaseCurrency(parameters.Get(GameEventType().Id).Get<Shared<MagicCauldronCurrencyParam>>());
}

// ---------------------------------------------------------------- its button

void GEButtonMagicCauldron::EnterHome(int inHomeCount) {
  const auto cauldron = MagicCauldronGameEvent::Instance();
  // Looked up only while no event is running, so a season under way isn't replaced. With season 3
  // stored, a running season 4 is fetched, while season 3 is not fetched again. This comes before
  // the calls below so that they work with the new season.
  const auto running = cauldron->HasEvent() ? nullptr : RunningSeason();
  if (running && running->GetSeason() != cauldron->Data()->SeasonData.CurrentSeason) FetchConfig();   // it has begun since the game started
  GameEvent::EnterHome(inHomeCount);
  cauldron->OnEnterHome(inHomeCount);
}

void GEButtonMagicCauldron::RefreshInHomeButton() {
  const auto cauldron = MagicCauldronGameEvent::Instance();
  const bool isShown = cauldron->CanShowEventBtn();
  if (InHomeButton) InHomeButton->SetActive(isShown);
  // This node isn't switched off along with the button, so the layout has to skip it, or a hidden
  // button would leave a gap.
  GetNode()->Ensure<LayoutElement>()->ignoreLayout = !isShown;
  const auto button = isShown && InHomeButton ? InHomeButton->TryGet<IButtonMagicCauldron>() : nullptr;
  if (!button) return;
  const ValueMap data = {{"levelToShow", cauldron->GetLevelRequired()}};
  // Of the reasons WhyNot can give, only a level that is too low shows as locked. With another
  // one, a button that is shown at all looks open.
  cauldron->WhyNot() == MagicCauldronUnavailableReason::NotEnoughLevel ? button->OnLock(data) : button->OnUnlock(data);
}

bool GEButtonMagicCauldron::IsEnableInHomeUI() const { return MagicCauldronGameEvent::Instance()->CanShowEventBtn(); }
bool GEButtonMagicCauldron::CheckAutoShow(int inHomeCount) { return MagicCauldronGameEvent::Instance()->OnCheckAutoShow(inHomeCount); }

void GEButtonMagicCauldron::OnButtonStateChange(bool enabled) {
  // Killed first, so that enabling it twice doesn't leave two bounces running. Enabling restarts
  // the bounce alone; the countdown comes back with BeginCountDownTime.
  animTweener.Kill();
  if (!enabled) return _routine.Stop();
  // The tween moves nothing: it is a timer whose loop sets off the bounce every four seconds.
  animTweener = tween::Call(kBetweenBounces, [] {}).Loops(-1).Target(this).OnLoop([this] { btnAnimCtrl->SetTrigger("Bounce"); });
}

void GEButtonMagicCauldron::BeginCountDownTime(std::optional<TimeSpan> left) {
  // Without a time the countdown that is running stays as it is.
  if (!left) return;
  _routine.Stop();
  // The time left becomes a fixed end. The old routine is stopped before, or two would write to
  // the same text.
  _routine = StartRoutine(ShowTimeLeft(_txtTime, Time::Now() + *left));
}

void GEButtonMagicCauldron::EndOfEvent() {
  // Stopped first, or the countdown would write over the text set below.
  _routine.Stop();
  _txtTime->SetText(SeasonTimeText({}));
}

void GEButtonMagicCauldron::CheckEnableNotification(int elixirs) { _objNotification->SetActive(elixirs > 0); }
void GEButtonMagicCauldron::RefreshIcon(const Shared<Sprite>& sprite) { _img->SetOverrideSprite(sprite); }

}   // namespace KVTGameEvent::MagicCauldron
