/*
 * Fills one entry of the playground's list from a map of values: name, reward, button, and one
 * panel for a subscriber, free turns or an ad.
 */
#include "game/minigames/hub/mini_game_item.h"

#include "engine/scene/assets.h"
#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/minigames/hub/state_mini_games.h"

DESCRIBE(MiniGameItem, FIELDS(_textReward, _textGameName, _textQuantity, _panelCombackTomorrow, panelRemainingTurn, panelWatchAd, panelVip,
                              _imagePreview, _button, imageButton, buttonSprites, animator) OPERATIONS(OnClick))

void MiniGameItem::Init(const ValueMap& map) {
  constexpr int adTurn = 1;
  _gameIndex = map.Get("game_index").Get<int>();
  _textGameName->SetText(StateMiniGames::MiniGameNames.at(static_cast<size_t>(_gameIndex)));
  _textReward->SetText(Format("+{0}", map.Get("coin_reward").Get<int>()));
  const int free = map.Get("remaining_turn").Get<int>();
  const bool isVip = map.Has("vip_sub"), calls = map.Has("calls");

  _button->SetActive(true);
  // A subscription outranks a call: sprite 1 with "vip_sub", else 0 with "calls", else 2.
  imageButton->SetSprite(buttonSprites.at(isVip ? 1 : calls ? 0 : 2));
  animator->SetFlag("Calling", calls);
  // Cleared first, so a repeated Init leaves no panel of an earlier state beside the new one.
  for (const Ref<Node>& panel : {_panelCombackTomorrow, panelRemainingTurn, panelWatchAd, panelVip}) panel->SetActive(false);
  const Ref<Node> panel = isVip ? panelVip : free > 0 ? panelRemainingTurn : panelWatchAd;
  panel->SetActive(true);
  if (!isVip) panel->Find("Text")->Get<Text>()->SetStyle(calls ? "green" : "blue");
  // Three free turns show 3, and none shows the 1 an ad gives.
  for (const Ref<Text>& quantity : _textQuantity) quantity->SetText(free > 0 ? free : adTurn);

  const std::string preview = map.Get("preview_image").Text();
  // A preview that is already there stays, so calling Init again doesn't stack copies.
  if (preview.empty() || _imagePreview->ChildCount()) return;
  Clone(Assets::Load<Node>(preview), _imagePreview);
}
