#pragma once

#include "game/social/chat/chat_message.h"

namespace SocialServices::Chat {

ENUM(ChatType, Photon, Firestore)
ENUM(ChatState, Unknown, Uninitialized, ConnectingToNameServer, ConnectedToNameServer, Authenticating, Authenticated, DisconnectingFromNameServer,
     ConnectingToFrontEnd, ConnectedToFrontEnd, DisconnectingFromFrontEnd, QueuedComingFromFrontEnd, Disconnecting, Disconnected)

using ChatMessages = List<Shared<IChatMessage>>;

// What a chat tells.
struct IChatListener {
  virtual ~IChatListener() = default;
  virtual void OnConnected() {}
  virtual void OnDisconnected() {}
  virtual void OnGetPublicMessages(const std::string& channel, const ChatMessages& messages) = 0;   // all that are kept, the oldest first
  virtual void OnGetPrivateMessage(const Shared<IChatMessage>& /*message*/) {}
  virtual void OnListened(const List<std::string>& /*channels*/, const List<bool>& /*results*/) {}
  virtual void OnIgnored(const List<std::string>& /*channels*/) {}
  virtual void OnUserListened(const std::string& /*channel*/, const std::string& /*user*/) {}
  virtual void OnUserIgnored(const std::string& /*channel*/, const std::string& /*user*/) {}
  virtual void OnStatusUpdate(const std::string& /*user*/, int /*status*/, bool /*gotMessage*/, const Value& /*message*/) {}
  virtual void OnChatStateChange(ChatState /*state*/) {}
};

// A way to chat. Answers to writes are untyped, since each client has its own.
class IChat {
 public:
  using Callback = Action<Value>;   // may be absent

  virtual ~IChat() = default;
  Ref<IChatListener> Listener;

  virtual bool IsInitialized() = 0;
  virtual void Connect() = 0;
  virtual bool IsConnected() = 0;
  virtual void Disconnect() = 0;
  virtual void ServiceUpdate() {}
  virtual void Listen(const List<std::string>& channels, int limit) = 0;
  virtual void StopListening(const List<std::string>& channels) = 0;   // none: all
  virtual bool IsListening(const std::string& channel) = 0;
  virtual void SendPublicMessage(const Shared<IChatMessage>& message, double expireTime, Callback callback) = 0;   // in seconds
  virtual void SendPrivateMessage(const Shared<IChatMessage>& message) = 0;
  virtual void UpdatePublicMessage(const Value& message, Callback callback) = 0;   // a Shared<IChatMessage>
  virtual void ClearHistory(const List<std::string>& channels) = 0;
};

}   // namespace SocialServices::Chat
