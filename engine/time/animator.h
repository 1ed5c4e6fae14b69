#pragma once

#include "engine/scene/component.h"
#include "engine/time/ease.h"

// What one animation does to an object and what is below it.
//
//   <AnimationClip length="1.2" loop="no">
//     <tracks node="Lid" change="angles" keys="0 0 0 0; 0.4 -110 0 0" ease="OutBack"/>
//     <calls at="0.4" operation="OnOpened" value="2"/>
//   </AnimationClip>
struct AnimationClip {
  struct Track {
    std::string node;              // a path below the animator; empty: its own object
    std::string change;            // position, angles, scale, anchoredPosition, size, active, or what AnimatedProperty adds
    List<std::string> keys;        // a time, then the value's numbers
    Ease ease = Ease::InOutSine;   // between two keys
    RECORD(Track)
  };
  struct Call {   // an operation of any component of the animator's object; it may take the number
    float at = 0;
    std::string operation;
    int value = 0;
    RECORD(Call)
  };
  float length = 0;   // 0: up to the last key or call
  bool loop = false;
  List<Track> tracks;
  List<Call> calls;
  RECORD(AnimationClip)
};

// The states of an animated object and what leads from one to the next.
//
//   <AnimatorController start="Closed">
//     <states name="Closed" clip="clips/chest-idle"/>
//     <states name="Open" clip="clips/chest-open"/>
//     <transitions from="Closed" to="Open" trigger="open"/>
//   </AnimatorController>
struct AnimatorController {
  struct State {
    std::string name;
    Shared<AnimationClip> clip;
    float speed = 1;
    RECORD(State)
  };
  struct Transition {
    std::string from, to;        // from: empty means from any other
    std::string trigger, flag;   // one of them, or
    bool value = true;           // the flag must have this value
    bool atEnd = false;          // the clip has ended (also together with a trigger or flag)
    RECORD(Transition)
  };
  std::string start;
  List<State> states;
  List<Transition> transitions;
  RECORD(AnimatorController)
};

// Plays clips on game time, drawn or not.
class Animator : public Component {
  COMPONENT(Animator, Component)

 public:
  void Play(std::string state);   // from its beginning; throws when there is no such state
  const std::string& State() const { return state; }
  bool AtEnd() const;   // of a clip that does not loop
  void Stop();          // it stays as it looks; Play goes on
  void Rebind();        // the first state, no flags, no triggers

  void SetFlag(const std::string& name, bool value) { flags[name] = value; }
  bool GetFlag(const std::string& name) const;
  void SetTrigger(std::string name);   // taken by the first transition that asks for it
  void ResetTrigger(const std::string& name) { triggers.erase(name); }
  void SetSpeed(float times) { speed = times; }

  Shared<AnimatorController> controller;

 protected:
  void OnEnable() override;
  void OnUpdate() override;

 private:
  const AnimatorController::State& Find(const std::string& name) const;
  void Advance(double seconds);
  void Show(const AnimationClip& clip, double at);
  bool TakeTransition();

  std::string state;
  double time = 0;
  float speed = 1;
  bool stopped = false;
  std::map<std::string, bool> flags;
  std::set<std::string> triggers;
  std::set<std::string> missing;   // nodes that clips name in vain; told once
};

// Lets clips change something more: AnimatedProperty("alpha", [](Node& node, Vec4 v) { ... });
void AnimatedProperty(const std::string& name, void (*set)(Node& node, Vec4 value));
