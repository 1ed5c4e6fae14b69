#pragma once

#include "game/core/singletons.h"
#include "game/social/chat/chat_message.h"

// The way to the teams' chats in the cloud. Nobody talks yet.
class ChatManager : public Component {
  COMPONENT(ChatManager, Component)
};
