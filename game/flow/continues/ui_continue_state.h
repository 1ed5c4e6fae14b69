/*
 * Declares the parts of the view that shows a continue's reward. UIContinueStateManager chooses
 * one of two states and gives it a map; the state drives its own icons, layout and texts. The base
 * class holds the parts that both states share, and the derived ones override UpdateUI to read the
 * map.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"
#include "game/flow/continues/button_continue_data.h"
#include "game/levels/objects/ss_object_type.h"

class Image;
class Text;

namespace Quinberry::UI::Continue {

// The picture of one booster. Without an image set, SetIcon does nothing.
class BoosterIcon : public Component {
  COMPONENT(BoosterIcon, Component)

 public:
  void SetIcon(const Shared<Sprite>& sprite);

 private:
  Ref<Image> icon;
};

// Places one to three things below each other.
class DynamicLayoutController : public Component {
  COMPONENT(DynamicLayoutController, Component)

 public:
  void UpdateLayout(int itemCount);

 private:
  Ref<Node> panel;
  // Used from the front, the first one topmost.
  std::vector<Ref<Node>> items;
};

// What a continue gives, as a picture and a sentence: one for each way to lose.
class BaseUIContinueState : public Component {
  COMPONENT(BaseUIContinueState, Component)

 public:
  virtual void UpdateUI(const ValueMap&) {}   // "bonusTime": int, "boosters": List<Shared<Sprite>>
  // A state without a panel counts as inactive.
  virtual bool IsActive() const { return panel && panel->IsActive(); }
  virtual void SetActive(bool isActive);
  virtual void SetActivePanelBooster(bool isActive);
  virtual void SetTextDescription(const std::string& text);
  virtual void UpdateUIBooster(const List<Shared<Sprite>>& sprites);
  virtual void UpdateLayout(int itemCount);
  virtual void SetIconPosition(float x, float y);
  virtual void SetIconSize(float width, float height);

 protected:
  bool ShowBoosters(const ValueMap& data);   // whether there are any

  Ref<Node> panel, panelBooster, transformIcon;
  // Filled in the order of the sprites; icons beyond their number keep the picture they had.
  std::vector<Ref<BoosterIcon>> icons;
  Ref<DynamicLayoutController> dynamicLayoutController;
  Ref<Text> textDescription;
};

// For a level lost by time: it alone reads "bonusTime".
class OutOfTimeState : public BaseUIContinueState {
  COMPONENT(OutOfTimeState, BaseUIContinueState)

 public:
  void UpdateUI(const ValueMap& data) override;
  void SetBonusTime(int seconds);

 private:
  Ref<Text> textBonusTime;
};

// For a level lost by space: it changes the icon's size as well as its position.
class OutOfSpaceState : public BaseUIContinueState {
  COMPONENT(OutOfSpaceState, BaseUIContinueState)

 public:
  void UpdateUI(const ValueMap& data) override;
};

// A described record, not a component, so another object has to hold it.
struct UIContinueStateManager {
  // Both must be set before UpdateUI, which switches one on and the other off each time.
  Ref<BaseUIContinueState> outOfTimeState, outOfSpaceState;
  Map<std::string, Shared<Sprite>> boosterSprites;   // by the names below

  void UpdateUI(const ButtonContinueData& data, bool ableToSpawnBooster) const;
  List<Shared<Sprite>> GetSprites(const List<std::string>& codes) const;   // none for an unknown code
  static std::string GetBoosterName(SSObjectType type);
  RECORD(UIContinueStateManager)
};

}   // namespace Quinberry::UI::Continue
