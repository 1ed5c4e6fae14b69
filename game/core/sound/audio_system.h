#pragma once

#include "engine/scene/component.h"

// Every sound of the game, by the name of its clip below assets/Sounds. Nothing starts while the player has sound off; what is
// playing then goes on. Music is a looped sound.
class AudioSystem {
 public:
  static void Init();   // by the game root; before it nothing plays

  // They return the sound's object, for RemoveEffect, or none.
  static Ref<Node> playEffect(const std::string& name, float volume = 1, bool randomPitch = false);
  static Ref<Node> playEffectLoop(const std::string& name, float volume = 1);
  static void StopSound(const std::string& name);   // all that play this clip
  static void RemoveEffect(Ref<Node> sound);
};
