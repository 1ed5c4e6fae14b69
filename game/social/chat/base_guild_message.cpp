#include "game/social/chat/base_guild_message.h"

DESCRIBE(ItemTeamOffer)
DESCRIBE(BaseGuildMessage, FIELDS(targetItemTeamOffer, textUserMessage, textDescription, infoButton, offerName))
