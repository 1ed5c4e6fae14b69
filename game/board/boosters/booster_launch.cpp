/*
 * Makes boosters on the board and lets them burst out of a point. Make needs the board and builds
 * objects from the model data; Throw needs the walls and gives each object a point in a circle
 * that fits between them. With physics off a sequence grows and wobbles the object, and at its end
 * the push sends it off.
 */
#include "game/board/boosters/booster_launch.h"

#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/board/wall_manager.h"
#include "game/core/helpers/qbx_utils.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/special_object_manager.h"

BoosterLaunch::Objects BoosterLaunch::Make(SSObjectType type, int quantity) {
  Objects made;
  const auto record = LocalModelManager::Instance()->ObjectDataModel->GetObjectByUniqueID(SpecialObjectManager::BoosterObjectsUID(type));
  // Without a record the result is empty, and an object the board does not deliver is left out, so
  // three asked for may become two.
  for (int i = 0; record && i < quantity; i++)
    if (const auto object = GameLogicController::I()->AddSpecialObjectToBoard(record)) made.push_back(object);
  return made;
}

void BoosterLaunch::Throw(const Objects& objects, Vec3 from, float push, const std::function<void(Sequence&)>& before) {
  const auto walls = WallManager::I();
  const float width = walls->RightLimit() - walls->LeftLimit() - 2.5f, height = walls->TopLimit() - walls->BotLimit() - 2.5f;
  // Walls 8 apart in width and 12 in height leave 5.5 and 9.5, so the radius is 2.75.
  const List<Vec2> points = QBX_Utils::GetPositionsInsideCircle(static_cast<int>(objects.size()), {0, 2}, std::min(width, height) / 2);
  for (size_t i = 0; i < objects.size(); i++) {
    const auto object = objects[i];
    const Ref<Node>& node = object->GetNode();
    // The point serves as a velocity, not as a goal: (1, 2) with a push of 3 becomes (3, 0, 6).
    const Vec3 grown = object->originScale * 1.2f, way = Vec3(points[i].x, 0, points[i].y) * push;
    object->InitStep2(from + Vec3(0.15f, 1, 0.6f), {}, nullptr, false);
    node->SetLayerOfAll(LayerOf("Flight"));   // in front of the tray, until it has landed
    node->SetLocalScale({});
    node->SetAngles(object->originRot - Vec3(90, 0, 0));
    // The tweens alone move the object until it is thrown.
    object->DisablePhysic();

    Sequence sequence;
    if (before) before(sequence);
    sequence.Append(tween::Scale(node, grown, 0.4f).Ease(Ease::InOutSine))
        .Join(tween::Move(node, from + Vec3(0.15f, 1.2f, 1.1f), 0.4f).Ease(Ease::InQuad))
        .Append(tween::PunchTurn(node, {0, 15, 0}, 0.5f, 8, 0.8f).Ease(Ease::InBack));
    sequence.Play().Target(node.Get()).OnComplete([=] {
      object->EnablePhysic();
      object->Body()->AddForce(way, Push::VelocityChange);
      object->StartNormalizeSizeEffect(0.3f, grown);
      AudioSystem::playEffect("Combo_Whoosh");
    });
  }
}
