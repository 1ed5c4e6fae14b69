#pragma once

#include "engine/time/tween.h"
#include "game/meta/weekly_challenge/booster_data.h"

class Image;
class Text;

// One line of what the week's offer holds, as it is shown.
struct Benefit {
  int quantity = 0;   // minutes of a timed kind
  BoosterData boosterData;
  bool isDoubleCollect = false;
  RECORD(Benefit)
};

struct BenefitData {
  List<Benefit> doubleBenefits, benefits, limitedTimeBenefits;
  RECORD(BenefitData)
};

class BenefitUI : public Component {
  COMPONENT(BenefitUI, Component)

 public:
  void Init(const Benefit& benefit);

 private:
  Ref<Image> imageIcon;
  Ref<Text> textQuantity;
  Ref<Node> infinityIcon, clockIcon;
};

// All that is found counts twice: the heart of the offer.
class BenefitDoubleUI : public Component {
  COMPONENT(BenefitDoubleUI, Component)

 public:
  void Init(const Benefit& benefit);

 private:
  Ref<Image> imageIcon, imagePanel, imageLabel;
  Ref<Text> textQuantity;
  Ref<Node> infinityIcon, doubleTag;
};

// Makes the rows of an offer, once.
class BenefitUIGenerator : public Component {
  COMPONENT(BenefitUIGenerator, Component)

 protected:
  void OnStart() override;

 private:
  Ref<BenefitUI> templateBenefitUI, templateBenefitUI2;
  Ref<BenefitDoubleUI> templateBenefitDoubleUI;
  Ref<BenefitUI> coins;   // these have a place of their own
  Shared<BenefitData> benefitData;
  Ref<Node> transformBenefitDouble, transformBenefit, transformLimitedTimeBenefit;
};

// The offer as a cell of a list: its chest and its countdown.
class WeeklyChallengeOfferBundle : public Component {
  COMPONENT(WeeklyChallengeOfferBundle, Component)

 public:
  static constexpr float UpdateInterval = 0.5f;
  void OnUpdateUI();

 protected:
  void OnEnable() override { UpdateTime(); }
  void OnUpdate() override;

 private:
  void UpdateTime();

  Ref<Image> imageBundleIcon;
  Ref<Text> textTimer;
  float _timer = UpdateInterval;
};

// Swings on its string.
class PriceTag : public Component {
  COMPONENT(PriceTag, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override { tween::Of(GetNode()).Kill(); }
};
