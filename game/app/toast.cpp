/*
 * Shows short texts from two pools, one plain and one with an icon, that are filled once. Instance
 * clones the canvas when there is none yet, and the clone's OnCreate enters itself as the
 * instance. ShowToast takes the next text of a pool, places it and starts its tweens; the end of
 * the fade switches the node off again.
 */
#include "game/app/toast.h"

#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_loader.h"

DESCRIBE(Toast, FIELDS(_tmpTemplate, _tmpTemplateWithIcon, _poolAmount, _fromPosition, _toPosition, _timeShow, _timeIdle, _timeMove) INTERFACE)

Ref<Toast> Toast::Instance() {
  if (!*_instance) {
    if (const Ref<Node> original = AssetLoader::Loader().Load<Node>("Prefabs/canvas-toast")) Clone(original);   // it notes itself
  }
  return _instance;
}

void Toast::OnCreate() {
  // A second canvas removes itself, so the pools and the reference stay with the first.
  if (*_instance) return Destroy(GetNode());
  _instance = Ref<Toast>(this);
  Scene::Keep(GetNode());
  for (const auto& [original, pool] : {std::pair(_tmpTemplate, &_listTmp), std::pair(_tmpTemplateWithIcon, &_listTmpIcon)})
    for (int i = 0; i < _poolAmount; i++) {
      pool->push_back(Clone(original, GetNode()));
      pool->back()->SetActive(false);
    }
}

Ref<Text> Toast::Take(bool withIcon) {
  const auto& pool = withIcon ? _listTmpIcon : _listTmp;
  if (pool.empty()) return nullptr;
  // With three toasts in a pool the picks run 0, 1, 2, 0.
  const Ref<Text> taken = pool[_indexList % pool.size()];
  _indexList = (_indexList + 1) % pool.size();
  return taken;
}

void Toast::ShowToast(const std::string& text, float from, float to, float deltaX, const Shared<Sprite>& icon, Vec3 basePosition) {
  if (from == 0 && to == 0) from = _fromPosition, to = _toPosition;
  const Ref<Text> toast = Take(static_cast<bool>(icon));
  if (!toast) return;
  const Ref<Node> node = toast->GetNode();
  // The toast may still be fading from its last use; the old tween would switch the node off under
  // the new text.
  tween::OfAll(node).Kill();
  if (icon)
    if (const auto image = node->TryGetBelow<Image>(Node::Hidden::Included)) image->SetSprite(icon);
  toast->SetText(text);

  if (basePosition.Length() > 1e-5f) {
    node->SetPosition({basePosition.x, basePosition.y, 0});
    // The start height becomes an offset from the base: 300 with a base at an anchored height of
    // 100 begins at 400.
    from += node->AnchoredPosition().y;
  }
  node->SetAnchoredPosition({node->AnchoredPosition().x + deltaX, from});
  node->SetLocalScale({});
  node->SetActive(true);
  toast->SetAlpha(1);
  tween::Scale(node, 1.0f, _timeShow).Ease(Ease::InOutQuint);
  tween::MoveLocalAlong(node, tween::Axis::Y, to + node->AnchoredPosition().y, _timeMove).Ease(Ease::Linear).Delay(_timeIdle);
  tween::Fade(toast, 0, _timeMove).Ease(Ease::OutCirc).OnComplete([node] { node->SetActive(false); });
}
