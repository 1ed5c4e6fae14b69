#pragma once

#include "game/core/singletons.h"
#include "game/social/teams/guild_info_advance.h"

class SocialGuildLayer;

ENUM(TypeGuildInfo, ViewChat, PopupInfo)

// Behind all team screens: keeps the player's own team, turns what the cloud answers into screens, and keeps the player's entry there fresh.
class SocialGuildManager : public SceneSingleton<SocialGuildManager> {
  COMPONENT(SocialGuildManager, Component)

 public:
  static void ShowGuild();
  void HideGuild();
  void SetDefaultViewChat();

  void LoadGuildInfo(TypeGuildInfo type);                                      // one at a time of each kind
  void LoadAndPushScores();                                                    // the boards show the player's team
  void GetGuildInfo(const Action<bool, Shared<GuildInfoAdvance>>& callback);   // the player's own, loaded when need be
  void GetGuildInfo(const std::string& guildId);                               // opens any team's popup
  void CreateGuild(const GuildInfoAdvance& info);                              // it costs coins once it is there
  void SearchGuild(const std::string& text, const Action<bool, List<Shared<GuildInfoAdvance>>>& callback);
  void ApplyToGuild(const std::string& guildId);
  void LeaveGuild();
  void KickMember(const std::string& memberId);
  void AddHelp();   // the player helped a teammate
  void UpdateGuildMemberInfo();
  void UpdateInitMember();
  void CheckAndUpdateLevelGuild();

  static std::string UserID();
  float SumScores(bool includeMe) const;   // the levels of all members
  bool IsAdmin() const;
  ValueMap GetMemberMoreInfo(const std::string& uid) const;   // or none
  // Posts a gift in the team's chat that each teammate may claim once.
  void SendTeamOfferMessage(const std::string& key, const Action<bool>& callback);
  static void ShowNotice(const std::string& text);
  static void ShowTeams();         // to who has lost his own
  void LookAgain(int price = 0);   // something was refused, perhaps since he isn't in the team any more

  Shared<GuildInfoAdvance> GuildInfo;       // the player's own, as last loaded; or none
  MemberInfoAdvance meInfoAdvanceCaching;   // the player's entry until his team's document has it
  const Ref<SocialGuildLayer>& Layer() const { return GuildLayer; }

 protected:
  void OnEnable() override;

 private:
  void OnLoadGuildInfo(const Document& document);
  void UpdateMemberInfo(const ValueMap& map);
  void OnAddHelp();
  void SetUserHelp();   // as the team knows it, once for each account
  void FollowGuild(const Action<>& onChange = nullptr);
  void ForgetGuild();
  void WaitForGuild(const Action<>& then);
  void ReloadUser(const Action<>& callback);
  static void ClearAnswers();
  static void Track(const char* event);

  void OnUpdatedProfile(bool success);
  void OnLoggedIn(bool success);
  void OnLoggedOut();
  void OnCreateGuild(bool isFaulted, std::string exception, Value result);
  void OnLoadGuildList(bool isFaulted, std::string exception, Value result);
  void OnSendGuildApplication(bool isFaulted, std::string exception, Value result);
  void OnUpdateGuildMemberInfo(bool isFaulted, std::string exception, Value result);
  void OnUpdateGuildInfo(bool isFaulted, std::string exception, Value result);
  void OnKickGuildMember(bool isFaulted, std::string exception, Value result);
  void OnLeaveGuild(bool isFaulted, std::string exception, Value result);

  Ref<SocialGuildLayer> GuildLayer;
  std::optional<TypeGuildInfo> loading;   // a load of the own team that is under way
  bool isPushScore = false;               // the team has changed: the boards are told with the next load
  bool isProfileNew = false;              // the team hasn't been told yet
  int looks = 0;                          // for the team that he is in by now
  int unpaid = 0;                         // the price of that team, if it turns out that he has founded it
  float userHelp = 0, waitTime = 1;
  bool isSetUSerHelp = false;
  std::string lastEntry;   // as it was told last, and when
  double lastEntryAt = 0;
};
