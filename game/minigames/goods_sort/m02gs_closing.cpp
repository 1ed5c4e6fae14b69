/*
 * Plays the closing of a box as a chain of timed steps: the goods merge, dust rises, a lid drops
 * and a cover sheet takes its place. HandleMatching sets the pace with its waits, while the
 * helpers start tweens that run beside it. After the last box, confetti follows and OnEndGame
 * reports the win.
 */
#include "engine/render/particles.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/m02gs.h"

// Three of a kind: the box closes for good. The last one wins.
namespace MiniGames::M02GS {

Routine M02GS::HandleMatching(Ref<ShelfCell> cell) {
  // Counted before the first wait, so boxes that close at the same time each get their own number
  // and just one is the last.
  const bool isLast = ++countPairs == levelDataManager->GetCurrentLevelData().numberOfPairs;
  if (isLast) {
    isTargetReached = true;
    // Stops the clock, so that time can't run out in the 1.75 seconds of waits before OnEndGame.
    PauseGame();
  }
  for (const Ref<Node>& item : cell->itemsInCell) item->Get<DragAndDrop>()->WillDestroy = true;
  co_await Seconds(0.2);
  MiniGameAudioManager::PlaySound("Matching sound");
  MergeAndZoomInObj(cell);
  co_await Seconds(0.3);
  const Ref<Node> dust = PutAt(MiniGameObjectPoolManager::Spawn(dirtAndSmokeEffect), dirtAndSmokeEffect, cell->GetNode());
  for (const Ref<Particles>& particles : dust->AllBelow<Particles>()) particles->Play();
  co_await Seconds(0.2);
  DropLid(cell);
  co_await Seconds(0.25);
  // The lid's tween takes the same 0.25 seconds as the wait above, so the sheet appears as the lid
  // goes.
  PutAt(Clone(coverSheet), coverSheet, cell->GetNode());
  for (const Ref<Node>& item : cell->itemsInCell) item->Get<DragAndDrop>()->ResetState();   // they stay in the list: a closed box is full
  CountPairsManager::setPairs->Raise(countPairs);
  if (!isLast) co_return;
  MiniGameAudioManager::PlaySound("ConfettiCannons");
  PlayParticleWin();
  co_await Seconds(0.8);
  OnEndGame(true);
}

void M02GS::MergeAndZoomInObj(const Ref<ShelfCell>& cell) {
  const auto& [left, middle, right] = cell->itemsInCell;
  for (const Ref<Node>& item : {left, right}) tween::Move(item, middle->Position(), 0.2f).OnComplete([item] { item->SetActive(false); });
  // Waits until the outer two have arrived; the dust comes 0.1 seconds into the shrinking.
  tween::Scale(middle, 0, 0.2f).Delay(0.2f);
}

Ref<Node> M02GS::PutAt(const Ref<Node>& part, const Ref<Node>& like, const Ref<Node>& parent) const {
  part->SetParent(parent);
  part->SetLocalPosition(like->LocalPosition());
  part->SetLocalTurn(like->LocalTurn());
  return part;
}

// It comes out of the upper edge: nothing cuts it off before the box above.
void M02GS::DropLid(const Ref<ShelfCell>& cell) {
  constexpr float kHalfHeight = 0.455f;
  const Ref<Node> lid = PutAt(Clone(maskedCover), coverSheet, cell->GetNode());
  const Ref<Node> sheet = lid->Child(0);
  const float full = sheet->LocalScale().y;
  const auto show = [sheet, full](float part) {
    if (!sheet) return;
    const Vec3 scale = sheet->LocalScale();
    sheet->SetLocalScale({scale.x, full * part, scale.z});
    // Keeps the upper edge at 0.455: at half height the centre is at 0.2275 and the sheet reaches
    // 0.2275 above it.
    sheet->SetLocalPosition({0, kHalfHeight * (1 - part), 0});
  };
  show(0.01f);
  tween::Number(0.01f, 1, 0.25f, show).Ease(Ease::InSine).OnComplete([lid] { Destroy(lid); });
  MiniGameAudioManager::PlaySound("CloseBox");
}

void M02GS::PlayParticleWin() {
  const Ref<Node> cannon = GetTemplate("ConfettiCannon");
  const float side = std::abs(screenBounds.x) - 0.5f;
  // The two cannons mirror each other: 320.545 is 360 - 39.455.
  MiniGameUtilities::ShootEffect(cannon, {-side, 0, -1.28f}, {-158.748f, 320.545f, 0}, 1);
  MiniGameUtilities::ShootEffect(cannon, {side, 0, -1.28f}, {-158.748f, 39.455f, 0}, 1);
}

}   // namespace MiniGames::M02GS
