/*
 * Draws one card of the daily calendar and the larger card of the grand prize. UpdateUI stores the
 * day and its rewards first, then UpdateState runs the small Update steps, which derive the look
 * from two tests: IsDue (today, unclaimed) and IsOpen (due or still ahead). A card that is not
 * open counts as done and gets overlay and tick. The manager's OnShow and OnHide events set the
 * flag that lets the clock needle of timed rewards run. PlayAnimation later moves a claimed card
 * to its done look without another UpdateUI.
 */
#include "game/meta/daily_reward/reward_ui.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/app/rewards_display/reward_preview.h"
#include "game/meta/daily_reward/daily_reward_manager.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/time_from_event_helper.h"

namespace DailyReward {

DESCRIBE(RewardUIComponent, OPERATIONS(OnClick) INTERFACE)
DESCRIBE(RewardUI, FIELDS(_textDay, _textQuantity, _textCollect, textTimeReward, _imageIcon, _imageOverlay, _imageTick, _imagePanel, _spritesPanel,
                          _particle, panelTime, transformNeedle))
DESCRIBE(RewardUIBig, FIELDS(_particleBlink, imageLabelCollect, textDescription))

namespace {

constexpr Colour kGrey{0.7333333f, 0.7333333f, 0.7176471f, 1}, kBlue{0.1372549f, 0.3254902f, 0.6509804f, 1};
constexpr float kDelayTimePlayAnimation = 1.5f;

// Parts are optional per card, so an unset one is skipped.
void Switch(const Ref<Node>& part, bool on) {
  if (part) part->SetActive(on);
}

}   // namespace

// OnShow and OnHide are virtual, so the big card, registered through the same two lines, ends up
// in its own empty versions.
void RewardUI::OnCreate() {
  Switch(_particle, false);
  DailyRewardManager::OnShow->Add(this, &RewardUI::OnShow);
  DailyRewardManager::OnHide->Add(this, &RewardUI::OnHide);
}

void RewardUI::Show(const Ref<Graphic>& graphic, bool isShown, float alpha) {
  if (!graphic) return;
  graphic->SetAlpha(isShown ? alpha : 0);
  graphic->SetActive(isShown);
}

// Strictly greater: with display day 3, card 4 is ahead, while card 3 is not and stays open only
// until it is claimed.
bool RewardUI::IsAhead() const { return _dayNumber > DailyRewardUtilities::GetDisplayDay(); }
// Exactly one reward whose abbreviation contains "Time", such as "MTime"; a chest with a time
// reward inside doesn't count.
bool RewardUI::IsTimed() const { return _rewardList.Count() == 1 && Contains(_rewardList[0].RewardType->AbbreviationName, "Time"); }

// ---------------------------------------------------------------- the clock of timed rewards

void RewardUI::OnShow() { _isShowing = true; }
void RewardUI::OnHide() {
  _isShowing = false;
  StopNeedle();
}
// Starts nothing while a needle already turns, so repeated UpdateUI calls don't stack routines.
// OnShow only sets the flag; the needle starts with the next UpdateUI after it.
void RewardUI::StartNeedle() {
  if (!needle.Running() && _isShowing && transformNeedle) needle = StartRoutine(TurnNeedle());
}
// Runs until StopNeedle. Each round waits 1 s and turns a quarter clockwise in 0.3 s, so four
// rounds, about 5.2 s, make a full circle.
Routine RewardUI::TurnNeedle() {
  transformNeedle->SetLocalAngles({});
  for (;;) {
    co_await Seconds(1);
    co_await tween::TurnBy(transformNeedle, {0, 0, -90}, 0.3f).Ease(Ease::OutBack);
  }
}

// ---------------------------------------------------------------- the card

void RewardUI::UpdateUI(const List<RewardData>& rewardList, int dayNumber, bool isCurrentDay, bool isClaimed) {
  // These fields must be set before UpdateState, whose steps read them through IsAhead, IsTimed
  // and _isChest. The list needs at least one reward, since its first entry is read for any card
  // that isn't a chest.
  _rewardList = rewardList;
  _dayNumber = dayNumber;
  _isChest = rewardList.Count() > 1;
  _textDay->SetText(Format("Day {0}", dayNumber));
  const bool isTimed = IsTimed();
  if (isTimed) {
    textTimeReward->SetText("+" + FloatingReward::GetFormatTime(rewardList[0].Quantity));
    StartNeedle();
  } else if (!_isChest) {
    // "C" is shown as a bare number and the rest with an "x": 50 of "C" gives "50", 3 of another
    // gives "x3". A chest keeps its text untouched, as UpdateTextQuantity hides it.
    _textQuantity->SetText(Format("{0}{1}", rewardList[0].RewardType->AbbreviationName == "C" ? "" : "x", rewardList[0].Quantity));
  }
  if (textTimeReward) textTimeReward->SetActive(isTimed);
  // Comes before UpdateState on purpose: UpdateImageIcon switches the panel off again and stops
  // the needle when the card is already done.
  Switch(panelTime, isTimed);
  UpdateState(isCurrentDay, isClaimed);
}

void RewardUI::UpdateState(bool isToday, bool isClaimed) {
  UpdateParticle(isToday, isClaimed);
  UpdateTextCollectColor(isToday, isClaimed);
  UpdateSpritePanel(isToday, isClaimed);
  UpdateOverlay(isToday, isClaimed);
  UpdateCheck(isToday, isClaimed);
  UpdateImageIcon(isToday, isClaimed);
  UpdateTextQuantity(isToday, isClaimed);
}

void RewardUI::UpdateParticle(bool isToday, bool isClaimed) { Switch(_particle, IsDue(isToday, isClaimed)); }
// Three looks from two tests: due is a blue "Collect", ahead a grey "Collect", done a grey
// "Collected".
void RewardUI::UpdateTextCollectColor(bool isToday, bool isClaimed) {
  _textCollect->SetText(IsOpen(isToday, isClaimed) ? "Collect" : "Collected");
  _textCollect->SetColour(IsDue(isToday, isClaimed) ? kBlue : kGrey);
}
// The bool serves as index: 0 is the plain panel, 1 the due one. The list therefore needs two
// sprites, or at() throws on the due day.
void RewardUI::UpdateSpritePanel(bool isToday, bool isClaimed) { _imagePanel->SetSprite(_spritesPanel.at(IsDue(isToday, isClaimed))); }
void RewardUI::UpdateOverlay(bool isToday, bool isClaimed) { Show(_imageOverlay, !IsOpen(isToday, isClaimed), 0.8f); }
void RewardUI::UpdateCheck(bool isToday, bool isClaimed) { Show(_imageTick, !IsOpen(isToday, isClaimed)); }

void RewardUI::UpdateImageIcon(bool isToday, bool isClaimed) {
  const bool isOpen = IsOpen(isToday, isClaimed);
  const Shared<DailyRewardSpriteManager> icons = DailyRewardSpriteManager::I;
  _imageIcon->SetSprite(_isChest ? icons->GetSpriteChest() : icons->GetSpriteByName(_rewardList[0].RewardType->RewardName));
  Show(_imageIcon, isOpen);
  if (isOpen) return;
  Switch(panelTime, false);
  StopNeedle();
}

// Chests and timed rewards have no count to show; a timed one uses textTimeReward instead.
void RewardUI::UpdateTextQuantity(bool isToday, bool isClaimed) { Show(_textQuantity, !_isChest && !IsTimed() && IsOpen(isToday, isClaimed)); }

// Waits 1.5 s, then fades the overlay and tick in and the given content out. Faded content stays
// active at alpha 0; the next UpdateState sets it properly.
void RewardUI::ShowDone(const std::vector<Ref<Graphic>>& content, float overlayAlpha) {
  const auto fade = [](const Ref<Graphic>& graphic, float from, float to, Ease ease) {
    // Skips a fade-out of something already hidden, which SetActive(true) below would otherwise
    // flash at full alpha.
    if (!graphic || (to < from && !graphic->IsActive())) return;
    graphic->SetActive(true);
    graphic->SetAlpha(from);
    tween::Fade(graphic, to, 0.3f).Ease(ease).Unscaled();
  };
  tween::Call(kDelayTimePlayAnimation, [=, card = Ref<RewardUI>(this)] {
    // The card may be destroyed during the delay, so the Ref is tested before anything is touched.
    if (!card) return;
    fade(card->_imageOverlay, 0, overlayAlpha, Ease::InQuad);
    fade(card->_imageTick, 0, 1, Ease::InQuad);
    for (const Ref<Graphic>& graphic : content) fade(graphic, 1, 0, Ease::OutQuad);
    Switch(card->_particle, false);
    Switch(card->panelTime, false);
    card->StopNeedle();
    // With today and claimed both true IsDue is false, which picks the plain panel and the grey
    // text.
    card->UpdateSpritePanel(true, true);
    card->UpdateTextCollectColor(true, true);
  });
}

void RewardUI::PlayAnimation() { ShowDone({_imageIcon, _textQuantity}, 0.8f); }

// ---------------------------------------------------------------- what it holds

bool RewardUI::AbleToShowPreview() {
  // Past days can be looked into freely; today's card only while the condition on the last claim's
  // stamp isn't met, and later days not at all.
  const int today = DailyRewardUtilities::GetDisplayDay();
  return _dayNumber < today ||
         (_dayNumber == today && !TimeFromEventHelper::MeetConditionToExecuteNextEvent(DailyRewardConstant::KeyUserDataLastTimeClaim));
}

void RewardUI::OnClick() {
  if (!_rewardList || _rewardList.Empty() || !AbleToShowPreview()) return;
  List<ValueMap> rewards;
  for (const RewardData& reward : _rewardList)
    rewards.Add({{"RewardAbbreviationName", reward.RewardType->AbbreviationName},
                 {"RewardName", reward.RewardType->RewardName},
                 {"RewardQuantity", reward.Quantity}});
  RewardPreview::OnShowMessageWithRewardData->Raise(GetNode()->Position(), rewards);
}

// ---------------------------------------------------------------- the grand prize

void RewardUIBig::UpdateUI(const List<RewardData>& rewardList, int dayNumber, bool isCurrentDay, bool isClaimed) {
  // Doesn't call the base version: _isChest stays false, no needle starts, and the quantity and
  // time texts are left alone.
  _rewardList = rewardList;
  _dayNumber = dayNumber;
  _textDay->SetText(Format("Day {0}", dayNumber));
  textDescription->SetText(isCurrentDay ? "Collect your Grand Prize!" : "Collect all 6 days to open\nthe Grand Prize!");
  // The description goes away only once the prize day itself has been claimed.
  Show(textDescription, !isCurrentDay || !isClaimed);
  UpdateState(isCurrentDay, isClaimed);
}

void RewardUIBig::UpdateParticle(bool isToday, bool isClaimed) {
  RewardUI::UpdateParticle(isToday, isClaimed);
  Switch(_particleBlink, IsDue(isToday, isClaimed));
}
void RewardUIBig::UpdateSpritePanel(bool isToday, bool isClaimed) {
  imageLabelCollect->SetColour(IsDue(isToday, isClaimed) ? Colour{0.8509804f, 0.89411765f, 1, 1} : Colour{0.37051794f, 0.37051794f, 0.37051794f, 1});
  RewardUI::UpdateSpritePanel(isToday, isClaimed);
}
// Leaves out the base's sprite lookup, so the icon keeps the picture it already has.
void RewardUIBig::UpdateImageIcon(bool isToday, bool isClaimed) { Show(_imageIcon, IsOpen(isToday, isClaimed)); }
void RewardUIBig::UpdateTextQuantity(bool, bool) { Show(_textQuantity, false); }

void RewardUIBig::PlayAnimation() {
  Switch(_particleBlink, false);
  // The quantity text is hidden by UpdateTextQuantity, so the fade passes over it.
  ShowDone({_imageIcon, _textQuantity, textDescription}, 0.6f);
}

}   // namespace DailyReward
