/*
 * Checks the physics engine through small scenes: falling, pushing, freezing, rays, contacts,
 * joints and fitted colliders. Box makes a node with a collider, and Body adds a rigid body to it,
 * without which it stays put like a wall. Steps advances by exact physics steps where a number is
 * worked out, while Run lets seconds pass until things have settled. Rays are often cast straight
 * after a change, with no step between, because queries must see the new state at once.
 */
#include "engine/physics/physics.h"

#include "engine/physics/box_collider.h"
#include "engine/physics/contact_handler.h"
#include "engine/physics/hull_source.h"
#include "engine/physics/joint.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/physics/sphere_collider.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "engine/time/tween.h"
#include "tests/rig/rig.h"

namespace {

// Every Ear appends to this one text, so it also records the order of the calls. A test has to
// empty it before it listens for something new.
Static<std::string> heard;

class Ear : public Component, public ContactHandler, public TriggerHandler {
  COMPONENT(Ear, Component)
 public:
  void OnContactEnter(Ref<Collider> other) override { *heard += Name() + " hits " + other->Name() + "; "; }
  void OnTriggerEnter(Ref<Collider> other) override { *heard += Name() + " meets " + other->Name() + "; "; }
};
DESCRIBE(Ear)

class Wedge : public Component, public HullSource {
  COMPONENT(Wedge, Component)
 public:
  // The span points into corners, so it holds just as long as the component lives and the vector
  // isn't resized.
  std::span<const Vec3> Hull() const override { return corners; }
  // A triangle in x and y, drawn out along z from 0 to 1. The slope from (2, 0) to (0, 1) leaves
  // the upper corner of its bounds empty, which tells a fitted hull from a fitted box.
  std::vector<Vec3> corners = {{0, 0, 0}, {2, 0, 0}, {0, 1, 0}, {0, 0, 1}, {2, 0, 1}, {0, 1, 1}};
};
DESCRIBE(Wedge)

class PhysicsTest : public Rig {
 public:
  Ref<Node> Box(const std::string& name, Vec3 at, Vec3 size = {1, 1, 1}) {   // a wall until it gets a body
    const Ref<Node> node = Node::Make(name);
    node->SetPosition(at);
    node->Add<BoxCollider>()->Set({}, size);
    return node;
  }
  Ref<RigidBody> Body(const std::string& name, Vec3 at, Vec3 size = {1, 1, 1}) { return Box(name, at, size)->Add<RigidBody>(); }
  // Two units thick around y = -1, so the top lies at 0 and a unit box at rest has its centre at
  // 0.5.
  void Floor() { Box("floor", {0, -1, 0}, {20, 2, 20}); }
  // Each frame lasts exactly one fixed step, so the count of frames is the count of physics steps.
  void Steps(int count) {
    while (count-- > 0) Frame::Run(Time::kFixedStep);
  }
  std::string RayFrom(Vec3 from, Vec3 direction = {0, -1, 0}, float length = 20) {
    const auto hit = Physics::Raycast(from, direction, length);
    return hit ? hit->collider->Name() : "nothing";
  }
};

}   // namespace

TEST_F(PhysicsTest, ThingsFallOnTheFloorAndSleep) {
  Floor();
  const Ref<RigidBody> box = Body("box", {0, 3, 0});
  // 25 steps of 0.02 s are half a second. The box has then fallen about 1.2 of the 2.5 units below
  // it and is still in free fall.
  Steps(25);
  EXPECT_NEAR(box->Velocity().y, -9.81f * 0.5f, 0.2f);
  Run(3);
  EXPECT_NEAR(box->GetNode()->Position().y, 0.5f, 0.03f);
  EXPECT_TRUE(box->IsSleeping());
  EXPECT_TRUE(Physics::IsSleeping());
}

TEST_F(PhysicsTest, DragTakesItsPartInEachStep) {
  const Ref<RigidBody> body = Body("body", {});
  body->SetUseGravity(false);
  body->SetDrag(1);
  body->SetAngularDrag(10);
  body->SetVelocity({10, 0, 0});
  body->SetAngularVelocity({0, 50, 0});
  // The spin is cut to the limit when it is set, not in the next step, so the decay below starts
  // from 7 and not from 50.
  EXPECT_FLOAT_EQ(body->AngularVelocity().y, RigidBody::kFastestSpin);
  Steps(10);
  // Each step multiplies the speed by 1 - drag * 0.02: that is 0.98 for a drag of 1, and 0.8 for
  // an angular drag of 10.
  EXPECT_NEAR(body->Velocity().x, 10 * std::pow(0.98f, 10), 1e-3f);
  EXPECT_NEAR(body->AngularVelocity().y, 7 * std::pow(0.8f, 10), 1e-3f);
}

TEST_F(PhysicsTest, PushesAddUpUntilTheNextStep) {
  const Ref<RigidBody> body = Body("body", {});
  body->SetUseGravity(false);
  body->SetMass(4);
  body->AddForce({100, 0, 0});
  body->AddForce({100, 0, 0});
  body->AddForce({0, 50, 0}, Push::Acceleration);
  body->AddForce({0, 0, 3}, Push::VelocityChange);
  Steps(1);
  // Along x, two forces of 100 on a mass of 4 give 50, times 0.02 s makes 1. An acceleration of 50
  // ignores the mass and makes 1 as well, and the velocity change counts in full as 3.
  EXPECT_NEAR((body->Velocity() - Vec3(1, 1, 3)).Length(), 0, 1e-4f);
  Steps(1);
  // The step used the forces up. Had they been kept, x would be 2 now.
  EXPECT_NEAR(body->Velocity().x, 1, 1e-4f);
}

TEST_F(PhysicsTest, AFrozenBodyStaysAndStillCollides) {
  const Ref<RigidBody> shelf = Body("shelf", {0, 2, 0}, {3, 1, 3}), box = Body("box", {0, 4, 0});
  shelf->SetFreeze(Freeze::All);
  // A velocity given to a frozen body must not move it, not even by a rounding error, as the
  // position is compared exactly below.
  shelf->SetVelocity({5, 5, 5});
  Run(3);
  EXPECT_EQ(shelf->GetNode()->Position(), Vec3(0, 2, 0));
  EXPECT_NEAR(box->GetNode()->Position().y, 3, 0.03f);
  EXPECT_TRUE(box->IsSleeping());
  // The box is asleep at this point and there is no floor, so ending the freeze has to wake it
  // too, or it would hang in the air.
  shelf->SetFreeze(Freeze::None);
  Run(1);
  EXPECT_LT(box->GetNode()->Position().y, 0) << "it falls with what it lay on";
}

TEST_F(PhysicsTest, NeighboursOfWhatLeavesWakeUp) {
  // Five ways to take away what a sleeping body rests on. After each, the upper box must wake and
  // drop from 1.5 to 0.5.
  const std::vector<std::pair<const char*, std::function<void(Ref<Node>)>>> ways = {
      {"destroyed", [](Ref<Node> n) { Destroy(n); }},
      {"switched off", [](Ref<Node> n) { n->SetActive(false); }},
      {"moved away",
       [](Ref<Node> n) {
         n->SetPosition({9, 5, 9});
       }},
      {"collider off", [](Ref<Node> n) { n->Get<Collider>()->SetEnabled(false); }},
      {"only a trigger", [](Ref<Node> n) { n->Get<Collider>()->SetTrigger(true); }},
  };
  Floor();
  for (const auto& [way, remove] : ways) {
    const Ref<RigidBody> low = Body("low", {0, 0.5f, 0}), high = Body("high", {0, 1.5f, 0});
    Run(2);
    ASSERT_TRUE(high->IsSleeping()) << way;
    remove(low->GetNode());
    Run(2);
    EXPECT_NEAR(high->GetNode()->Position().y, 0.5f, 0.03f) << way;
    // The reference is null once its body is destroyed, which is the case after the first way. In
    // the others the lower box still exists and must go before the next round builds its own.
    DestroyNow(low ? low->GetNode() : nullptr);
    DestroyNow(high->GetNode());
  }
}

TEST_F(PhysicsTest, WhatCodeMovesCountsAtOnce) {
  const Ref<Node> parent = Node::Make("parent"), box = Box("box", {0, 0, 0});
  box->SetParent(parent);
  const Ref<RigidBody> body = box->Add<RigidBody>();
  body->SetUseGravity(false);
  body->SetVelocity({0, 1, 0});
  Steps(1);
  parent->SetPosition({5, 0, 0});
  // The parent has moved and no step has run, yet the ray must already find the box between x =
  // 4.5 and 5.5.
  EXPECT_EQ(RayFrom({5, 9, 0}), "box");
  EXPECT_EQ(RayFrom({0, 9, 0}), "nothing");
  EXPECT_EQ(RayFrom({6, 9, 0}), "nothing");
  EXPECT_FLOAT_EQ(body->Velocity().y, 1);
  box->SetLocalScale({3, 1, 1});
  // Three times as wide, the box now reaches from 3.5 to 6.5, so the ray that missed it above
  // hits.
  EXPECT_EQ(RayFrom({6, 9, 0}), "box");
  EXPECT_NEAR(box->Get<Collider>()->WorldBounds().high.x, 6.5f, 1e-4f);
  // The target is a point in the world. Taken as local to the parent at x = 5, it would put the
  // box around -3, out of the ray's way.
  tween::Move(box, {-8, 0, 0}, 0.1f);
  Run(0.2);
  EXPECT_EQ(RayFrom({-8, 9, 0}), "box");
}

TEST_F(PhysicsTest, RaysAndBallsFindCollidersByLayer) {
  const Ref<Node> near = Box("near", {0, 5, 0}), far = Box("far", {0, 0, 0});
  far->SetLayer(9);
  near->Get<Collider>()->SetTrigger(true);
  // The direction is two units long on purpose: the distance below is still 4.5, from y = 10 to
  // the top of the near box at 5.5, so its length doesn't scale the result.
  const auto all = Physics::RaycastAll({0, 10, 0}, {0, -2, 0}, 20);
  ASSERT_EQ(all.size(), 2u);
  EXPECT_EQ(all[0].collider->GetNode(), near) << "triggers are hit, the nearest first";
  EXPECT_NEAR(all[0].distance, 4.5f, 1e-3f);
  EXPECT_NEAR((all[1].point - Vec3(0, 0.5f, 0)).Length(), 0, 1e-3f);
  EXPECT_NEAR(all[1].normal.y, 1, 1e-3f);
  // A ray of length 4 ends at y = 6, half a unit above the near box.
  EXPECT_EQ(RayFrom({0, 10, 0}, {0, -1, 0}, 4), "nothing");
  EXPECT_EQ(Physics::Raycast({0, 10, 0}, {0, -1, 0}, 20, Physics::LayerMask("9"))->collider->GetNode(), far);

  const auto ball = [](Vec3 at, float radius) { return Physics::OverlapSphere(at, radius).size(); };
  // The side of the box is at x = 0.5. A radius of 0.3 reaches 0.4 from the first point, but just
  // 0.6 from the second.
  EXPECT_EQ(ball({0.7f, 5, 0}, 0.3f), 1u);
  EXPECT_EQ(ball({0.9f, 5, 0}, 0.3f), 0u);
  EXPECT_EQ(ball({0, 2.5f, 0}, 2.5f), 2u);

  near->Get<Collider>()->SetEnabled(false);
  EXPECT_EQ(RayFrom({0, 10, 0}), "far");
  Destroy(far);
  EXPECT_EQ(RayFrom({0, 10, 0}), "nothing") << "gone at once";
}

TEST_F(PhysicsTest, PairsOfLayersSwitchWhileThingsTouch) {
  Floor();
  const Ref<RigidBody> low = Body("low", {0, 0.5f, 0}), high = Body("high", {0, 1.5f, 0});
  low->GetNode()->SetLayer(9);
  high->GetNode()->SetLayer(9);
  Run(2);
  EXPECT_NEAR(high->GetNode()->Position().y, 1.5f, 0.03f);
  // Both boxes lie at rest here, so the switch has to wake them. The upper one then sinks through
  // the lower to the floor, and both end at 0.5.
  Physics::SetLayersCollide(9, 9, false);
  Run(2);
  EXPECT_NEAR(high->GetNode()->Position().y, 0.5f, 0.03f);
  EXPECT_NEAR(low->GetNode()->Position().y, 0.5f, 0.03f);
  Physics::SetLayersCollide(9, 9, true);
  Run(2);
  // Switched on again, the two fill the same space and have to be pushed apart by nearly a full
  // box.
  EXPECT_GT((high->GetNode()->Position() - low->GetNode()->Position()).Length(), 0.9f);
}

TEST_F(PhysicsTest, BothObjectsHearWhatComesOnce) {
  Floor();
  Scene::TryFind("floor")->Add<Ear>();
  Body("box", {0, 2, 0})->GetNode()->Add<Ear>();
  Run(2);
  // Two seconds of lying there add nothing, as a contact is told when it begins. The exchange also
  // empties the text for the second half.
  EXPECT_EQ(std::exchange(*heard, ""), "floor hits box; box hits floor; ");

  const Ref<Node> zone = Box("zone", {0, 5, -5}), board = Node::Make("board"), thing = Box("thing", {0, 5, 0});
  zone->Get<Collider>()->SetTrigger(true);
  zone->Add<Ear>();
  thing->SetParent(board);
  thing->Add<RigidBody>()->SetKinematic(true);
  thing->Add<Ear>();
  Run(2);
  // 300 moves of 0.02 carry the thing 6 units, from z = 0 into the zone around -5. The body is
  // kinematic and is moved through its parent, so the trigger must notice a move that the body
  // didn't make itself.
  for (int i = 0; i < 300; i++) {
    board->SetPosition(board->Position() + Vec3(0, 0, -0.02f));
    Frames();
  }
  EXPECT_EQ(thing->Position(), board->Position() + Vec3(0, 5, 0));
  // Either side may hear first, but each must hear exactly once.
  EXPECT_TRUE(*heard == "zone meets thing; thing meets zone; " || *heard == "thing meets zone; zone meets thing; ") << *heard;
}

TEST_F(PhysicsTest, SeveralCollidersAreOneBody) {
  Floor();
  const Ref<RigidBody> table = Node::Make("table")->Add<RigidBody>();
  table->GetNode()->SetPosition({0, 2, 0});
  // The legs are children without bodies of their own, so their spheres belong to the table's
  // body. It rests at the sphere's radius of 0.5, while a ray still names the leg it hits.
  for (const float x : {-2.0f, 2.0f}) {
    const Ref<Node> leg = Node::Make("leg" + std::to_string(static_cast<int>(x)), table->GetNode());
    leg->SetLocalPosition({x, 0, 0});
    leg->Add<SphereCollider>()->Set({}, 0.5f);
  }
  Run(3);
  EXPECT_NEAR(table->GetNode()->Position().y, 0.5f, 0.03f);
  EXPECT_EQ(RayFrom({-2, 5, 0}), "leg-2");
  EXPECT_EQ(RayFrom({2, 5, 0}), "leg2");
  EXPECT_EQ(RayFrom({0, 5, 0}), "floor");
}

TEST_F(PhysicsTest, AChainHangsFromWhatMovesIt) {
  // Each link has its joint half a unit above its centre, midway to the link before it. Link 0 is
  // kinematic and carries the rest, so link 3 hangs three units lower: at 8 when link 0 is at 11.
  WriteAsset("pile.xml", R"(<Node name="pile">
    <BoxCollider name="0" size=".3 .9 .3" with="RigidBody" RigidBody.isKinematic="yes"/>
    <BoxCollider name="1" size=".3 .9 .3" position="0 -1 0" with="RigidBody Joint" RigidBody.drag="3" Joint.connected="0" Joint.anchor="0 .5 0"/>
    <BoxCollider name="2" size=".3 .9 .3" position="0 -2 0" with="RigidBody Joint" RigidBody.drag="3" Joint.connected="1" Joint.anchor="0 .5 0"/>
    <BoxCollider name="3" size=".3 .9 .3" position="0 -3 0" with="RigidBody Joint" RigidBody.drag="3" Joint.connected="2" Joint.anchor="0 .5 0"/>
  </Node>)");
  const Ref<Node> pile = Clone(Assets::Load<Node>("pile")), first = pile->Find("0"), head = pile->Find("3");
  tween::Move(first, {0, 11, 4}, 0.5f);
  Run(6);
  EXPECT_NEAR((head->Position() - Vec3(0, 8, 4)).Length(), 0, 0.2f);

  pile->SetActive(false);
  // Moved while the pile is off, so the links wake three units to the side of what holds them and
  // the joints have to pull them back in line.
  first->SetPosition({3, 11, 4});
  pile->SetActive(true);
  Run(6);
  EXPECT_NEAR((head->Position() - Vec3(3, 8, 4)).Length(), 0, 0.2f) << "it holds after a pause";

  for (int i = 0; i < 20; i++) {
    head->Get<RigidBody>()->AddForce({150, 0, 0});
    Steps(1);
  }
  EXPECT_GT(head->Position().x, 3.5f);
  // The pushed end swings out while the chain holds its top, so its upper side leans back against
  // the push.
  EXPECT_LT(head->Up().x, -0.1f);
}

TEST_F(PhysicsTest, WhatIsSetWhileAnObjectIsOffCountsWhenItComesOn) {
  const Ref<RigidBody> body = Body("pooled", {});
  body->SetVelocity({0, 0, 9});
  Steps(1);
  body->SetFreeze(Freeze::All);
  body->GetNode()->SetActive(false);
  EXPECT_EQ(RayFrom({0, 9, 0}), "nothing");
  body->SetDrag(1);
  body->GetNode()->SetActive(true);
  body->SetFreeze(Freeze::None);
  body->GetNode()->SetPosition({3, 5, 0});
  body->SetUseGravity(false);
  body->SetVelocity({10, 0, 0});
  EXPECT_EQ(RayFrom({3, 9, 0}), "pooled");
  Steps(1);
  // The drag set while the object was off applies: 10 * 0.98 is 9.8, which moves it 0.196 in one
  // step. The old speed of 9 along z must be gone, or z would differ from 0.
  EXPECT_NEAR((body->GetNode()->Position() - Vec3(3 + 9.8f * 0.02f, 5, 0)).Length(), 0, 1e-4f);
}

TEST_F(PhysicsTest, CollidersFitTheModelOfTheirNode) {
  for (const TypeInfo* type : {&MeshCollider::Description(), &BoxCollider::Description()}) {
    const Ref<Node> node = Node::Make("wedge");
    // The collider comes before the model, so it can't settle its shape when it is added.
    const Ref<Collider> collider = node->Add(*type).As<Collider>();
    node->Add<Wedge>();
    EXPECT_EQ(collider->WorldBounds(), (Bounds{{0, 0, 0}, {2, 1, 1}})) << type->name;
    EXPECT_EQ(RayFrom({0.2f, 5, 0.5f}), "wedge");
    // At x = 1.8 the slope is just 0.1 high, so a ray at 0.8 passes over the hull but hits the box
    // around it.
    EXPECT_EQ(RayFrom({1.8f, 0.8f, 5}, {0, 0, -1}), type->name == "BoxCollider" ? "wedge" : "nothing");
    DestroyNow(node);
  }
  Node::Make("bare")->Add<MeshCollider>();
  Steps(1);
  ExpectLogged("bare (MeshCollider) has no model to fit");
}

TEST_F(PhysicsTest, ASetDownHullStandsOnItsLowestPoint) {
  Floor();
  const Ref<Node> cone = Node::Make("cone");
  cone->SetPosition({0, 2, 0});
  std::vector<Vec3> points = {{0, 1.5f, 0}};
  // Sixteen points, 22.5 degrees apart, form a rim of radius 0.6 at the node's own height.
  // Standing upright, the cone thus has its node at y = 0.
  for (int i = 0; i < 16; i++) points.push_back(Quat::Euler({0, static_cast<float>(i) * 22.5f, 0}) * Vec3(0.6f, 0, 0));
  cone->Add<MeshCollider>()->SetPoints(points);
  cone->Add<RigidBody>();
  Run(3);
  EXPECT_NEAR(cone->Position().y, 0, 0.03f);
  EXPECT_NEAR(cone->Up().y, 1, 0.01f);
  EXPECT_NEAR(cone->Get<Collider>()->WorldBounds().low.y, 0, 0.03f);
}

TEST_F(PhysicsTest, CollidersFitTheModelBelowTheirNode) {
  const Ref<Node> toy = Node::Make("toy"), model = Node::Make("model", toy);
  model->Add<Wedge>();
  // The half turn maps x from 0..2 to -2..0 and z from 0..1 to -1..0, so the bounds show that the
  // child's rotation is counted.
  model->SetLocalAngles({0, 180, 0});
  const Bounds around = toy->Add<MeshCollider>()->WorldBounds();
  EXPECT_NEAR(around.low.x, -2, 1e-4f);
  EXPECT_NEAR(around.high.z, 0, 1e-4f);
}

TEST_F(PhysicsTest, AColliderThatComesBackWithinAStepStillCarries) {
  Floor();
  const Ref<RigidBody> below = Body("below", {0, 0.5f, 0}), above = Body("above", {0, 1.5f, 0});
  Run(1);
  for (int i = 0; i < 20; i++) {
    // Both changes fall between two steps. If the pair's contact were lost each time, the upper
    // box would sink a little in every round.
    below->Get<Collider>()->SetTrigger(true);
    below->Get<Collider>()->SetTrigger(false);
    Steps(2);
  }
  EXPECT_NEAR(above->GetNode()->Position().y, 1.5f, 0.05f);
}

TEST_F(PhysicsTest, WhatLiesOnAShrinkingThingComesDownWithIt) {
  Floor();
  const Ref<RigidBody> below = Body("below", {0, 1, 0}, {2, 2, 2}), above = Body("above", {0, 2.5f, 0});
  Run(1.5);
  below->GetNode()->SetLocalScale(Vec3::All(0.4f));
  Run(2);
  // The lower box shrinks to a height of 0.8, so the upper one should come to rest at 1.3. Left
  // asleep, it would stay at 2.5.
  EXPECT_LT(above->GetNode()->Position().y, 1.4f);
}

TEST_F(PhysicsTest, FrictionDecidesHowFarThingsSlide) {
  Floor();
  const Ref<RigidBody> rough = Body("rough", {0, 0.5f, -3}), smooth = Body("smooth", {0, 0.5f, 3});
  smooth->Get<Collider>()->SetFriction(0.05f);
  for (const auto& body : {rough, smooth}) body->SetVelocity({4, 0, 0});
  Run(0.8);
  EXPECT_GT(smooth->GetNode()->Position().x, rough->GetNode()->Position().x * 1.5f);
}
