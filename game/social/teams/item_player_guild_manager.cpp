/*
 * Listens for redrawn member rows and adjusts the leader text and the crown on those that carry an
 * ItemPlayerGuild.
 */
#include "game/social/teams/item_player_guild_manager.h"

#include "game/social/kit/social_advance_listener.h"

DESCRIBE(ItemPlayerGuild, FIELDS(targetItemMember, transformCrown, textLeader))
DESCRIBE(ItemPlayerGuildManager)

void ItemPlayerGuildManager::Initialize() { SocialAdvanceListener::Guild::UpdateUIMember->Add(this, &ItemPlayerGuildManager::UpdateUIMember); }
void ItemPlayerGuildManager::UpdateUIMember(Ref<ItemMember> row) {
  if (const auto more = row->TryGet<ItemPlayerGuild>()) more->UpdateUIMember(row);
}

void ItemPlayerGuild::UpdateUIMember(const Ref<ItemMember>& row) {
  if (row != targetItemMember) return;
  topValue = row->Data().topNumber;
  // An empty role leaves the text as it was.
  if (!row->Data().role.empty()) textLeader->SetActive(row->Data().role == MemberInfoAdvance::ADMIN);
  // Ranks 1 to 3 put the crown at 18.66, later ones at 10.2.
  transformCrown->SetAnchoredPosition({topValue > 3 ? 10.2f : 18.66f, 1.8f});
}
