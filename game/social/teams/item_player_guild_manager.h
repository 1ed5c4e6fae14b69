#pragma once

#include "game/core/singletons.h"
#include "game/social/teams/item_member.h"

// The game's own additions to a member's row: who leads, and where the crown stands.
class ItemPlayerGuild : public Component {
  COMPONENT(ItemPlayerGuild, Component)

 public:
  void UpdateUIMember(const Ref<ItemMember>& row);
  int topValue = 0;

 private:
  Ref<ItemMember> targetItemMember;
  Ref<Node> transformCrown;
  Ref<Text> textLeader;
};

class ItemPlayerGuildManager : public SingletonComponent<ItemPlayerGuildManager> {
  COMPONENT(ItemPlayerGuildManager, Component)

 public:
  void Initialize();

 private:
  void UpdateUIMember(Ref<ItemMember> row);
};
