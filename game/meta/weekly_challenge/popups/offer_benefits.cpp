/*
 * Fills the rows and cells that show what the weekly offer holds. On start BenefitUIGenerator
 * walks three lists and clones a template for each entry, whose Init sets icon, quantity and
 * badges; coins can go to a fixed view instead. WeeklyChallengeOfferBundle refreshes its countdown
 * twice a second and takes its chest from the manager, while PriceTag pops in and then swings.
 */
#include "game/meta/weekly_challenge/popups/offer_benefits.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/booster_type.h"

DESCRIBE(Benefit, FIELDS(quantity, boosterData, isDoubleCollect))
DESCRIBE(BenefitData, FIELDS(doubleBenefits, benefits, limitedTimeBenefits))
DESCRIBE(BenefitUI, FIELDS(imageIcon, textQuantity, infinityIcon, clockIcon) INTERFACE)
DESCRIBE(BenefitDoubleUI, FIELDS(imageIcon, imagePanel, imageLabel, textQuantity, infinityIcon, doubleTag) INTERFACE)
DESCRIBE(BenefitUIGenerator, FIELDS(templateBenefitUI, templateBenefitUI2, templateBenefitDoubleUI, coins, benefitData, transformBenefitDouble,
                                    transformBenefit, transformLimitedTimeBenefit))
DESCRIBE(WeeklyChallengeOfferBundle, FIELDS(imageBundleIcon, textTimer) OPERATIONS(OnUpdateUI))
DESCRIBE(PriceTag, INTERFACE)

static Shared<Sprite> IconOf(const Benefit& benefit) {
  // The first sprite stands for the benefit. No icon data, or data without sprites, gives null.
  const auto& icons = benefit.boosterData.rewardIcon;
  return icons && !icons->spriteRewardIcon.Empty() ? icons->spriteRewardIcon.First() : nullptr;
}

// Of the timed kinds only the magnet says how long it lasts.
void BenefitUI::Init(const Benefit& benefit) {
  const std::string& code = benefit.boosterData.boosterName.abbreviatedName;
  const bool isTimed = benefit.boosterData.rewardQuantityType != RewardQuantityType::Normal;
  // The timed magnet is known by its code, the magnet's own with "Time" added. Other timed kinds
  // get the infinity sign and no quantity.
  const bool saysHowLong = isTimed && code == BoosterTypeExtensions::GetCurrencyString(BoosterType::Magnet) + "Time";
  imageIcon->SetSprite(IconOf(benefit));
  if (infinityIcon) infinityIcon->SetActive(isTimed);
  if (clockIcon) clockIcon->SetActive(saysHowLong);
  textQuantity->SetActive(!isTimed || saysHowLong);
  // Coins, code "C", show the bare number and other counted kinds get an x: 500 coins read "500",
  // three of another kind "x3". Timed quantities go through the time formatter, with a plus in
  // front.
  textQuantity->SetText(isTimed ? "+" + FloatingReward::GetFormatTime(benefit.quantity) : Format("{0}{1}", code == "C" ? "" : "x", benefit.quantity));
}

void BenefitDoubleUI::Init(const Benefit& benefit) {
  const auto challenge = WeeklyChallengeManager::I();
  const bool isTimed = benefit.boosterData.rewardQuantityType != RewardQuantityType::Normal;
  // A double-collect entry takes its icon from the manager, not from its own booster data; without
  // a manager the sprite is null.
  imageIcon->SetSprite(!benefit.isDoubleCollect ? IconOf(benefit) : challenge ? challenge->GetWillLoseObjectIcon() : nullptr);
  if (doubleTag) doubleTag->SetActive(benefit.isDoubleCollect);
  if (infinityIcon) infinityIcon->SetActive(isTimed);
  textQuantity->SetText("+" + (isTimed ? FloatingReward::GetFormatTime(benefit.quantity) : ToText(benefit.quantity)));
  // Panel and label keep the template's sprites unless the manager has others to give.
  if (const auto panel = challenge ? challenge->GetWeeklyOfferPanelDoubleCollectSprite() : nullptr; panel && imagePanel) imagePanel->SetSprite(panel);
  if (const auto label = challenge ? challenge->GetWeeklyOfferLabelDoubleCollectSprite() : nullptr; label && imageLabel) imageLabel->SetSprite(label);
}

void BenefitUIGenerator::OnStart() {
  transformBenefitDouble->SetSize({601, 317.48f});
  const auto make = [this](const auto& original, const Ref<Node>& parent, const List<Benefit>& benefits) {
    for (const Benefit& benefit : benefits) {
      // This holds for all three lists: with a coins view set, a "C" entry makes no row, and a
      // second one would overwrite the first.
      if (coins && benefit.boosterData.boosterName.abbreviatedName == "C") {
        coins->Init(benefit);
        continue;
      }
      const auto row = Clone(original, parent);
      // A template that is kept inactive gives an inactive clone, so the row is switched on here.
      row->SetActive(true);
      row->Init(benefit);
    }
  };
  make(templateBenefitUI, transformBenefit, benefitData->benefits);
  make(templateBenefitDoubleUI, transformBenefitDouble, benefitData->doubleBenefits);
  make(templateBenefitUI2, transformLimitedTimeBenefit, benefitData->limitedTimeBenefits);
}

// ---------------------------------------------------------------- in lists

void WeeklyChallengeOfferBundle::UpdateTime() {
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateTimeLeft(textTimer);
}
void WeeklyChallengeOfferBundle::OnUpdate() {
  _timer -= Time::Delta();
  if (_timer > 0) return;
  // Starts a full interval again and drops any overshoot. OnEnable has already set the text, so
  // the first half second isn't blank.
  _timer = UpdateInterval;
  UpdateTime();
}
void WeeklyChallengeOfferBundle::OnUpdateUI() {
  const auto challenge = WeeklyChallengeManager::I();
  // One is added to the current level before the comparison: with an offer that starts at 10, a
  // value of 9 passes and 8 doesn't.
  if (challenge && challenge->IsInWeeklyChallenge() && (*WeeklyChallengeActionImplement::GetCurrentLevel)() + 1 >= challenge->StartOfferLevel())
    imageBundleIcon->SetSprite(challenge->GetPopupWeeklyOfferChest());
}

void PriceTag::OnEnable() {
  const Ref<Node> node = GetNode();
  tween::Of(node).Kill();
  node->SetLocalScale({});
  node->SetLocalAngles({0, 0, 25});
  tween::Scale(node, 1.0f, 0.2f).Ease(Ease::InOutSine);
  // Swings from 25 degrees to -5 and back. The loop has no end, which is why OnDisable has to kill
  // it.
  tween::TurnLocal(node, {0, 0, -5}, 1.5f).Ease(Ease::InOutSine).Loops(-1, LoopKind::Yoyo);
}
