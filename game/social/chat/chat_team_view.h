#pragma once

#include "game/social/chat/chat_message.h"
#include "game/social/kit/widgets/custom_view.h"

class Image;
class InfiniteScrollRect;
class ItemDonate;
class Text;
class TouchScreenKeyboardController;
struct GuildInfoAdvance;

struct ItemNotificationType {
  enum class TypeNotification { Join, Left };
};

// What a row of the chat shows.
struct ItemChatData {
  bool IsAnim = false;   // it springs up, once
  std::string SenderName;
  Shared<::ChatMessageAdvance> ChatMessageAdvance;
  Action<Shared<::ChatMessageAdvance>, Ref<ItemDonate>> ClickAction;   // of the row's button
};

// The panel of the team's chat. Messages become rows here, and what their buttons do is done here, too.
class ChatTeamView : public CustomViewCanvas {
  COMPONENT(ChatTeamView, CustomViewCanvas)

 public:
  enum class TypeChat { chat, donate_live, notification, donate_coin, team_offer };
  using Message = Shared<ChatMessageAdvance>;
  static constexpr const char* YOURNAME = "You";

  void InitScrollview();
  void Show() override;
  void Hide() override;
  void Init();
  virtual void UpdateUI();
  void UpdateUI(const Shared<GuildInfoAdvance>& guildInfo);

  void AddMessage(const Message& message, TypeChat typeChat, bool anim);
  void AddItemData(const Shared<ItemChatData>& data, int itemID, const std::string& messageID);   // each message once
  int GetIndexOfMessage(const std::string& id) const;                                             // -1: it has no row
  void UpdateItemData(const Message& message);
  void RemoveItem(int index);
  void ClearAll();
  void ShowSilence();                         // when the talk has come and there is none
  void ScrollRectSnapAnimation(float time);   // to the newest
  bool IsAtEnd() const;

  void SendNotification(ItemNotificationType::TypeNotification type);
  std::string GetUserName(const std::string& uid) const;
  void OnClickDonateLive(const Message& message, Ref<ItemDonate> row) { Donate(message, row, TypeChat::donate_live); }
  void OnClickDonateCoin(const Message& message, Ref<ItemDonate> row) { Donate(message, row, TypeChat::donate_coin); }
  void OnClickClaimTeamOffer(const Message& message, Ref<ItemDonate> row);
  static bool CanClaim(const Message& gift);

 protected:
  void OnStart() override;
  void OnDisable() override;

 private:
  void Donate(const Message& message, Ref<ItemDonate> row, TypeChat kind);
  void TrackEventDonate(const Message& message);

  Ref<Text> txtGuildName;   // where the screen doesn't show it already
  Ref<Image> imgBadge;
  Ref<TouchScreenKeyboardController> keyboardController;
  Ref<InfiniteScrollRect> scrollRect;
  Ref<Node> silence;

  List<std::string> _listMessageID;   // of the rows, in their order
  std::set<std::string> donating;     // messages whose help or claim is on its way
  bool _IsInit = false;
};
