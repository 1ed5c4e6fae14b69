#pragma once

#include "engine/scene/component.h"
#include "game/social/chat/i_chat.h"
#include "services/documents/documents.h"

class Button;
class ChatManager;
class InputField;

// A request that anybody in the team can answer with a heart.
struct DonateMessage : SocialServices::Chat::ChatMessage {
  int donated = 0;
  bool isPublic = false;   // a request; other messages are none
  const TypeInfo& Type() const override { return Description(); }
  RECORD(DonateMessage, ChatMessage)
};

// Switches between the two chat windows.
class SocialChatDemo : public Component {
  COMPONENT(SocialChatDemo, Component)

 public:
  void ChangeChatType(int newType);   // 0: real-time, 1: through documents

 protected:
  void OnStart() override { ChangeChatType(0); }

 private:
  Ref<Node> _photonChatWindow, _firestoreChatWindow;
  Ref<Button> _photonChatButton, _firestoreChatButton;
};

// What both windows have in common: the team's channel, who is in it, and buttons that follow the state of the chat.
class ChatDemoWindow : public Component, public SocialServices::Chat::IChatListener {
  COMPONENT(ChatDemoWindow, Component)

 public:
  void Connect();
  void Disconnect();
  void SendPublicMessage();
  void SendPrivateMessage(std::string uid);
  void OnConnected() override;
  void OnChatStateChange(SocialServices::Chat::ChatState state) override;
  void OnGetPublicMessages(const std::string&, const SocialServices::Chat::ChatMessages&) override {}

 protected:
  void OnEnable() override;
  void OnStart() override;
  virtual void InitializeChat() {}
  virtual int HistoryLimit() const { return 100; }
  virtual double ExpireTime() const { return 99999999; }   // seconds
  virtual void SayNoGuild() const;

  static std::string TeamId();
  std::string NameOf(const std::string& sender) const;
  std::string TakeText();   // and clears the field
  SocialServices::Chat::IChat& Chat() const;

  Ref<ChatManager> manager;
  Ref<InputField> sendMessageText;
  Ref<Node> chatItem, chatListContent;
  Ref<Button> connectButton, disconnectButton, sendButton;
  List<Document> _members;

 private:
  Routine LoadMembers();
};

class FirestoreChatDemo : public ChatDemoWindow {
  COMPONENT(FirestoreChatDemo, ChatDemoWindow)

 public:
  void SendPublicDonateMessage();
  void ClearHistory();
  void OnConnected() override;
  void OnGetPublicMessages(const std::string& channel, const SocialServices::Chat::ChatMessages& messages) override;

 protected:
  void InitializeChat() override;
  int HistoryLimit() const override { return 10; }
  double ExpireTime() const override { return 30; }
  void SayNoGuild() const override;

 private:
  void Donate(const Shared<DonateMessage>& request);
};

class PhotonChatDemo : public ChatDemoWindow {
  COMPONENT(PhotonChatDemo, ChatDemoWindow)

 public:
  void OnGetPublicMessages(const std::string& channel, const SocialServices::Chat::ChatMessages& messages) override;

 protected:
  void InitializeChat() override;
};
