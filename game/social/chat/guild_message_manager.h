#pragma once

#include "game/core/singletons.h"

class BaseGuildMessage;
class ItemTeamOffer;

// Leads the redrawing of a gift's row in the team's chat to the feature that gives it.
class GuildMessageManager : public SingletonComponent<GuildMessageManager> {
  COMPONENT(GuildMessageManager, Component)

 public:
  void Initialize();
  void UpdateUITeamOffer(Ref<ItemTeamOffer> row);
  void UpdateRegisterMessages();   // for inspection

 private:
  std::map<uint64_t, Ref<BaseGuildMessage>> guildMessages;   // by the row's object, which the list uses again and again
  std::vector<std::string> registeredMessages;
};
