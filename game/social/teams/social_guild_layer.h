#pragma once

#include "engine/ui/graphics/text.h"
#include "game/social/kit/popups/notice_guild.h"
#include "game/social/kit/widgets/group_view.h"
#include "game/social/teams/guild_info_advance.h"
#include "game/social/teams/item_member.h"

class TeamsView;

// The team screen: the own team, or the way to one.
class SocialGuildLayer : public CustomView {
  COMPONENT(SocialGuildLayer, CustomView)

 public:
  void Show() override;
  void Hide() override;
  void ShowPanel() { Panel->SetActive(true); }   // as it was
  bool CheckUnlock(int level);                   // shows the lock below the level
  void ShowLoading(const std::string& msg);
  void HideLoading();
  void OpenTeamViewPanel(bool isNotification);   // who has just joined says so in the chat
  void OpenNoTeamViewPanel();
  void SetupChat();   // and goes on where a show waited for the sign-in
  void SetDefaultTab();
  void RefreshTeamView(const List<Shared<GuildInfoAdvance>>& teams, const Document& last);
  void AskForTeamsAgain();
  void StopLoadMore();
  void UpdateGuildInfo(const Shared<GuildInfoAdvance>& info);
  void OnClickShowMyTeamView();
  void OnClickShowGuildDetail();

 protected:
  void OnUpdate() override;

 private:
  void Only(const Ref<Node>& shown);   // of the panels
  void ShowOffline();                  // until the network is back
  Ref<Node> Panel, teamViewPanel, noTeamViewPanel, unlockPanel, noInternet, loadingPanel;
  Ref<Text> txtLock, loadingMsg;
  Ref<TeamsView> teamsView;
  Ref<GroupViewControllerCanvas> groupViewChatController;
  // The head of the own team.
  Ref<Text> nameGuild, members, teamScore;
  Ref<Image> badgeGuild;
  bool isPauseShow = false, isReconnect = false;
  Shared<GuildInfoAdvance> guildInfo;
};

// Opens the team screen.
class ButtonGuild : public Component {
  COMPONENT(ButtonGuild, Component)

 protected:
  void OnStart() override;
};

class PopupGuild : public Component {
  COMPONENT(PopupGuild, Component)

 public:
  virtual void ShowPopup() { SetActive(true); }
  virtual void HidePopup() { SetActive(false); }
  void Close() { HidePopup(); }
};

class TagGuildItem;

// Tabs whose headers make room for the chosen one.
class TagGuildController : public Component {
  COMPONENT(TagGuildController, Component)

 public:
  void OnSelectTag(int index);

 private:
  std::vector<Ref<TagGuildItem>> Tags;
};

class TagGuildItem : public ItemGroupViewCanvas {
  COMPONENT(TagGuildItem, ItemGroupViewCanvas)

 public:
  void Show() override;
  void Hide() override;
  void AnimShow();
  void AnimHide(int selected);
  int Index = 0;

 private:
  void MoveTo(float x, float scale);
  Ref<TagGuildController> tagGuildController;
  Ref<Node> rectTransform;
  float Offset = 0, baseX = 0;
};

// Marks where a badge may stand; it does nothing by itself.
class AutoAddBadge : public Component {
  COMPONENT(AutoAddBadge, Component)
};

// Darker themes let more of the background through.
class ChangeGuildTheme : public Component {
  COMPONENT(ChangeGuildTheme, Component)

 protected:
  void OnCreate() override;

 private:
  Ref<Image> Background;
};
