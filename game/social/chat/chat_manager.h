#pragma once

#include "engine/scene/component.h"
#include "game/social/chat/chat_history.h"

// Has the chat of the scene. Its kind is set there.
class ChatManager : public Component {
  COMPONENT(ChatManager, Component)

 public:
  template <class T>
  void Initialize(const ValueMap& parameters = nullptr) {   // once; messages are records of type T
    Initialize(parameters, SocialServices::Chat::MessageFactory::Of<T>());
  }
  void AddListener(Ref<SocialServices::Chat::IChatListener> listener);
  void ClearHistory(const List<std::string>& channels);
  SocialServices::Chat::ChatType Type_() const { return type; }
  const std::shared_ptr<SocialServices::Chat::IChat>& Client() const { return client; }   // or none

 protected:
  void OnDestroy() override;
  void OnQuit() override;

 private:
  void Initialize(const ValueMap& parameters, const SocialServices::Chat::MessageFactory& factory);
  SocialServices::Chat::ChatType type = SocialServices::Chat::ChatType::Photon;
  std::shared_ptr<SocialServices::Chat::IChat> client;
};
