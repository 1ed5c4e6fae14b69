#pragma once

#include "game/online/backend/firestore_manager.h"
#include "game/social/chat/i_chat.h"
#include "game/social/teams/team_chat.h"

class ChatManager;
class ChatTeamView;

// The chat of the player's own team: it listens, writes, counts what is new, and hands the view what it has to show.
class ChatController : public Component, public SocialServices::Chat::IChatListener, public ITeamChat {
  COMPONENT(ChatController, Component)

 public:
  static Ref<ChatController> I() { return ITeamChat::Instance->As<ChatController>(); }
  using IChatMessage = SocialServices::Chat::IChatMessage;
  static constexpr const char* key_lastTimeSeen = "lasttime";
  static constexpr int kLimit = 50;   // of messages that are kept

  // ---- what the team screens ask for
  void SetUpChat() override;
  void Connected() override;
  void Disconnected() override;
  void ClearAll() override;
  void SetLastTimeSeen() override;
  void Refresh() override;
  void UpdateUI(const Shared<GuildInfoAdvance>& team) override;
  void SendNotification(bool hasJoined) override;
  void SendPublicTeamOfferMessage(const std::string& offerName, const Action<bool>& callback) override;

  void SendPublicMessage(std::string chat);
  void SendPublicNotificationMessage(const std::string& chat);
  void SendPublicDonateMessage(const std::string& donateType, const Action<Value>& callback);   // it gets a FirestoreQueryResult
  void LoadUser(const Action<bool, bool, ValueMap>& callback);
  void RefreshUI();
  void TellUnseen() const;   // how many messages of teammates wait, when there are any

  DateTime GetCreateAtLastTimeSeen() const;   // local
  bool LaterThanLastTimeSeen(DateTime timestamp) const { return timestamp.ToLocal() > GetCreateAtLastTimeSeen(); }

  void OnConnected() override;
  void OnDisconnected() override { Log::Info("Disconnect!"); }
  void OnGetPublicMessages(const std::string& channel, const SocialServices::Chat::ChatMessages& messages) override;

  Ref<ChatTeamView> TeamView() const { return _chatTeamView; }
  const std::shared_ptr<SocialServices::Chat::IChat>& Chat() const { return _chat; }
  const List<Shared<ChatMessageAdvance>>& OldChatMessageAdvances() const { return oldMessages; }

 protected:
  void OnCreate() override { ITeamChat::Instance = Ref<ITeamChat>(this); }

 private:
  Routine RefreshRows();
  void TakeChanges();
  List<Shared<ChatMessageAdvance>> NewMessages() const;
  bool Show(const Shared<ChatMessageAdvance>& message);   // whether it is the player's own
  void Send(const Shared<ChatMessageAdvance>& message, int hours, const Action<Value>& callback = nullptr);

  Ref<ChatManager> _manager;
  Ref<ChatTeamView> _chatTeamView;

  std::shared_ptr<SocialServices::Chat::IChat> _chat;
  List<Shared<ChatMessageAdvance>> oldMessages;   // as the view shows them, to find what has changed since
  SocialServices::Chat::ChatMessages cacheMessages = nullptr;
  bool isFirstLoad = true;
};
