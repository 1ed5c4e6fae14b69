/*
 * Lets pooled stars burst from this node and fly to a given text, counting the shown chest
 * progress up as they land. SetStarValue must come before PlayAnimation, which does nothing
 * without stars to add. PlayAnimation first shows the old count, and after a short delay spawns
 * the stars and the label with the gain. This is display alone: the stored progress is not
 * touched.
 */
#include "game/meta/chests/add_star_to_chest.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/constant.h"
#include "game/core/pools/g_pool_manager.h"

DESCRIBE(AddStarToChest, FIELDS(textStarQuantity, starTemplate, starToSpawn) OPERATIONS(SetStarValue, ResetStarValue, PlayAnimation) INTERFACE)

static constexpr int kRange = 140;

void AddStarToChest::OnCreate() { textStarQuantity->SetActive(false); }

void AddStarToChest::SetStarValue(int value, int oldStars) {
  starToAdd = value;
  oldStarCount = oldStars;
}

void AddStarToChest::PlayAnimation(Ref<Text> textProgress, Ref<Image> imageProgress) {
  if (starToAdd <= 0) return;
  _textProgress = textProgress;
  _imageProgress = imageProgress;
  ShowProgress(oldStarCount);
  // The component can be gone when the delay ends, so its Ref is tested before use.
  tween::Call(0.3f, [self = Ref<AddStarToChest>(this)] {
    if (!self) return;
    for (int i = 0; i < self->starToSpawn; i++) self->SpawnStar(i);
    self->PlayLabel();
  });
}

void AddStarToChest::ShowProgress(int stars) {
  const int need = Constant::STAR_CHEST_REWARD_TIME;
  Log::Info(ToText(stars));
  _textProgress->SetText(ToText(stars) + "/" + ToText(need));
  // Both sides are cast, since a division of integers would leave the bar at 0 until the chest is
  // full.
  _imageProgress->SetFillAmount(static_cast<float>(stars) / static_cast<float>(need));
}

void AddStarToChest::SpawnStar(int index) {
  const Ref<Node> star = GPoolManager::I()->Spawn(starTemplate);
  const auto scatter = [] { return static_cast<float>(LooksRandom().Range(-kRange, kRange)); };
  // The burst takes 0.2 seconds, so no star leaves for the text earlier. Each further star waits
  // 0.1 longer: star 0 starts at 0.2, star 4 at 0.6.
  const float delay = 0.1f * static_cast<float>(index) + 0.2f;
  star->SetParent(GetNode());
  star->SetPosition(GetNode()->Position());
  star->SetLocalScale(Vec3::All(0.3f));
  tween::Scale(star, 2.5f, 0.2f);
  tween::Move(star, GetNode()->Position() + Vec3{scatter(), scatter(), 0}, 0.2f);
  tween::Scale(star, 1.4f, 0.8f).Delay(delay);
  tween::Move(star, _textProgress->GetNode()->Position(), 0.8f).Delay(delay).Ease(Ease::InBack).OnComplete([=, this] {
    // Multiplying before dividing spreads the remainder: 7 stars on top of 10, shown by 5 flying
    // ones, give 11, 12, 14 and 15. The last one shows the exact sum, 17, capped at what fills the
    // chest.
    const bool isLast = index + 1 == starToSpawn;
    ShowProgress(isLast ? std::min<int>(Constant::STAR_CHEST_REWARD_TIME, oldStarCount + starToAdd)
                        : oldStarCount + (index + 1) * starToAdd / starToSpawn);
    const Ref<Node> bar = _imageProgress->GetNode();
    tween::Of(bar).Kill();
    tween::Scale(bar->Parent(), 1.1f, 0.05f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo);
    GPoolManager::I()->Despawn(star);
  });
}

void AddStarToChest::PlayLabel() {
  const Ref<Node> label = textStarQuantity->GetNode();
  textStarQuantity->SetText(Format("+{0}", starToAdd));
  textStarQuantity->SetAlpha(0);
  label->SetActive(true);
  label->SetPosition(GetNode()->Position());
  label->SetAsLast();
  tween::Fade(textStarQuantity, 1, 0.3f);
  tween::MoveAnchored(label, label->AnchoredPosition() + Vec2{0, 100}, 1.4f);
  // The fade out ends at 1.3 seconds, so the label is hidden just before its rise of 1.4 seconds
  // is over.
  tween::Fade(textStarQuantity, 0, 0.3f).Delay(1).OnComplete([label] { label->SetActive(false); });
}
