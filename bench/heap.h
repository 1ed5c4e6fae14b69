#pragma once

#include "engine/physics/box_collider.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/model_renderer.h"
#include "engine/scene/scene.h"
#include "engine/time/tween.h"

// Things of many kinds, three of each, that pour between walls like a level does. Tests, benchmarks and drawings share it.
class Heap {
 public:
  static constexpr Vec3 kLow{-5, 0, -6}, kHigh{5, 20, 7};   // inside of the walls
  static constexpr Vec3 kSource{0, 9, 4};
  static constexpr float kGrowing = 0.3f;

  // With names of models they are these; else nameless bodies that need no baked file.
  explicit Heap(int kinds, uint64_t seed = 1, const std::vector<std::string>& models = {}) : size(models.empty() ? 1 : 0.75f), random(seed) {
    Physics::Renew();
    for (const auto& [centre, size] : Walls()) {
      const Ref<Node> wall = Node::Make("wall");
      wall->Add<BoxCollider>()->Set(centre, size);
      walls.push_back(wall);
    }
    for (int kind = 0; kind < kinds; kind++) {
      const std::vector<Vec3> corners = Corners(kind);
      for (int copy = 0; copy < 3; copy++) {
        const Ref<Node> thing = Node::Make(std::to_string(kind));
        thing->SetActive(false);
        const Ref<MeshCollider> shape = thing->Add<MeshCollider>();
        if (models.empty())
          shape->SetPoints(corners);
        else
          thing->Add<ModelRenderer>()->SetModel(models[static_cast<size_t>(kind)]);
        const Ref<RigidBody> body = thing->Add<RigidBody>();
        body->SetDrag(1);
        body->SetAngularDrag(10);
        things.push_back(thing);
      }
    }
    random.Shuffle(things);
  }
  ~Heap() {
    for (const Ref<Node>& thing : things) DestroyNow(thing);
    for (const Ref<Node>& wall : walls) DestroyNow(wall);
  }

  bool Poured() const { return poured == things.size(); }
  void PourOne() {   // one a frame
    const Ref<Node> thing = things[poured++];
    thing->SetPose(kSource, {});
    thing->SetLocalScale(Vec3::All(0.3f * size));
    thing->SetActive(true);
    thing->Get<RigidBody>()->SetVelocity(Throw(poured));
    tween::Scale(thing, size, kGrowing);
  }
  void Remove(size_t index) {
    Destroy(things[index]);
    things.erase(things.begin() + static_cast<std::ptrdiff_t>(index));
    poured--;
  }

  float HighestSpeed() const {
    float highest = 0;
    for (const Ref<Node>& thing : things) highest = std::max(highest, thing->Get<RigidBody>()->Velocity().Length());
    return highest;
  }

  // Differs as soon as one bit of a place does.
  uint64_t Hash() const {
    uint64_t hash = 14695981039346656037u;
    for (const Ref<Node>& thing : things) {
      const Vec3 p = thing->Position();
      const Quat q = thing->Turn();
      for (const float f : {p.x, p.y, p.z, q.x, q.y, q.z, q.w}) hash = (hash ^ std::bit_cast<uint32_t>(f)) * 1099511628211u;
    }
    return hash;
  }

  static std::vector<std::pair<Vec3, Vec3>> Walls() {   // centre and size
    const Vec3 middle = (kLow + kHigh) * 0.5f, size = kHigh - kLow;
    return {{{middle.x, kLow.y - 1, middle.z}, {size.x + 4, 2, size.z + 4}},
            {{kLow.x - 1, middle.y, middle.z}, {2, size.y, size.z}},
            {{kHigh.x + 1, middle.y, middle.z}, {2, size.y, size.z}},
            {{middle.x, middle.y, kLow.z - 1}, {size.x, size.y, 2}},
            {{middle.x, middle.y, kHigh.z + 1}, {size.x, size.y, 2}}};
  }
  static Vec3 Throw(size_t number) {   // the source swings round while it pours
    const float angle = -0.1f * static_cast<float>(number);
    return Vec3(0, 0, -5) - Vec3(std::sin(angle) * 0.5f, 1, -std::cos(angle) * 0.5f).Normalized() * 10;
  }
  static std::vector<Vec3> Corners(int kind) {   // 32, about 1.2 wide, from balls to boxes
    Random shape(static_cast<uint64_t>(kind) + 1);
    const Vec3 half(shape.Range(0.45f, 0.7f), shape.Range(0.3f, 0.6f), shape.Range(0.45f, 0.7f));
    const float boxy = shape.Unit();
    std::vector<Vec3> corners;
    for (int i = 0; i < 32; i++) {
      const Vec3 way = shape.OnSphere();
      const float widest = std::max({std::abs(way.x), std::abs(way.y), std::abs(way.z)});
      corners.push_back(way * Lerp(1.0f, 0.85f / widest, boxy) * half);
    }
    return corners;
  }

  std::vector<Ref<Node>> things, walls;

 private:
  float size;
  Random random;
  size_t poured = 0;
};
