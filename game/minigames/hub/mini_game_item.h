#pragma once

#include "engine/base/data/value.h"
#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Animator;
class Button;
class Image;
class MiniGameItem;
class Text;

struct IMiniGameItem {
  virtual ~IMiniGameItem() = default;
  virtual void OnClick(Ref<MiniGameItem> item) = 0;
};

// A game in the list.
class MiniGameItem : public Component {
  COMPONENT(MiniGameItem, Component)

 public:
  void Init(const ValueMap& map);   // "game_index", "coin_reward", "remaining_turn", "preview_image"; "vip_sub" and "calls" if it is so
  void OnClick() { _delegate->OnClick(this); }
  int GameIndex() const { return _gameIndex; }
  void SetDelegate(Ref<IMiniGameItem> next) { _delegate = next; }

 private:
  Ref<IMiniGameItem> _delegate;
  Ref<Text> _textReward, _textGameName;
  std::vector<Ref<Text>> _textQuantity;
  Ref<Node> _panelCombackTomorrow, panelRemainingTurn, panelWatchAd, panelVip, _imagePreview;
  Ref<Button> _button;
  Ref<Image> imageButton;
  std::vector<Shared<Sprite>> buttonSprites;   // normal, VIP, and while another game's button calls
  Ref<Animator> animator;
  int _gameIndex = 0;
};
