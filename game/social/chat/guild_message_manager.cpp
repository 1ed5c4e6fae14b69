/*
 * Passes a request to redraw a gift's row on to the BaseGuildMessage found on that row. Initialize
 * subscribes to the event, and each row's message is remembered by its node's id.
 */
#include "game/social/chat/guild_message_manager.h"

#include "game/social/chat/base_guild_message.h"
#include "game/social/kit/social_advance_listener.h"

DESCRIBE(GuildMessageManager)

void GuildMessageManager::Initialize() { SocialAdvanceListener::Guild::UpdateUITeamOffer->Add(this, &GuildMessageManager::UpdateUITeamOffer); }

void GuildMessageManager::UpdateUITeamOffer(Ref<ItemTeamOffer> row) {
  const uint64_t key = row->GetNode()->Id();
  Ref<BaseGuildMessage> message = guildMessages.contains(key) ? guildMessages[key] : row->TryGet<BaseGuildMessage>();
  // A row without one isn't remembered, so it is searched again next time.
  if (!message) return;
  guildMessages.try_emplace(key, message);
  message->UpdateUITeamOffer(row);
}

void GuildMessageManager::UpdateRegisterMessages() {
  registeredMessages.clear();
  for (const auto& [key, message] : guildMessages)
    registeredMessages.push_back(Format("[{0}, {1}]", static_cast<int64_t>(key), message ? message->Path() : ""));
}
