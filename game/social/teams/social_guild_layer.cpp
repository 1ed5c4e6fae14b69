/*
 * Runs the team screen, which shows one of four panels: locked, offline, without a team or with
 * one. Show picks the panel by checks in a fixed order, SetupChat resumes a Show that stopped for
 * want of a logged-in user, and OnUpdate repeats it when the network returns. The flags
 * isPauseShow and isReconnect remember these two waits. Below the layer come the button that opens
 * the screen, its tabs and the background's theme.
 */
#include "game/social/teams/social_guild_layer.h"

#include "engine/ui/tweens.h"
#include "game/app/themes/theme_manager.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"
#include "game/social/teams/team_chat.h"
#include "game/social/teams/teams_view.h"

DESCRIBE(SocialGuildLayer,
         FIELDS(Panel, teamViewPanel, noTeamViewPanel, unlockPanel, noInternet, loadingPanel, txtLock, loadingMsg, teamsView, groupViewChatController,
                nameGuild, members, teamScore, badgeGuild) OPERATIONS(OnClickShowMyTeamView, OnClickShowGuildDetail))
DESCRIBE(ButtonGuild)
DESCRIBE(PopupGuild, OPERATIONS(ShowPopup, HidePopup, Close))
DESCRIBE(TagGuildController, FIELDS(Tags))
DESCRIBE(TagGuildItem, FIELDS(tagGuildController, rectTransform, Index, Offset, baseX))
DESCRIBE(AutoAddBadge)
DESCRIBE(ChangeGuildTheme, FIELDS(Background))

using Data = SocialAccountData;

static int UserLevel() {
  const auto game = *ISocialServicesData::Delegate;
  // Without a game to ask, the level counts as 1.
  return game ? game->UserLevel() : 1;
}

void SocialGuildLayer::Only(const Ref<Node>& shown) {
  // A null argument matches no panel and hides all four. The loading panel isn't among them and is
  // switched separately.
  for (const auto& panel : {teamViewPanel, noTeamViewPanel, unlockPanel, noInternet}) panel->SetActive(panel == shown);
}

void SocialGuildLayer::Show() {
  CustomView::Show();
  Panel->SetActive(true);
  // The lock comes first, so a player below the level sees it even when offline. The login is
  // looked at only once there is a network.
  if (!CheckUnlock(UserLevel())) return HideLoading();
  if (!Device::IsConnected()) return ShowOffline();
  if (!LoginManager::IsLoggedIn() || !*UserManager::CurrentUser) {
    // Lets SetupChat call Show again later.
    isPauseShow = true;
    Only(nullptr);
    return ShowLoading("Loading...");
  }
  // This doesn't end Show: the right panel is still chosen behind the popup, which is given an
  // action that hides this layer.
  if (Data::NeedToSetProfile())
    if (const auto popups = *SocialPopUpManager::Instance; popups && popups->HasPopup(SocialPopUpType::SetUpProfile))
      popups->ShowPopUp(SocialPopUpType::SetUpProfile, nullptr, nullptr, Action<>([this] { Hide(); }).With(this));
  if (!Data::HasGuild()) return OpenNoTeamViewPanel();
  OpenTeamViewPanel(false);
  const auto teams = SocialGuildManager::I();
  if (teams) teams->LoadGuildInfo(TypeGuildInfo::ViewChat);
  ITeamChat::Tell([](ITeamChat& chat) {
    chat.SetLastTimeSeen();
    chat.Refresh();
  });
}

void SocialGuildLayer::Hide() {
  CustomView::Hide();
  Panel->SetActive(false);
}

bool SocialGuildLayer::CheckUnlock(int level) {
  const int needed = SSGuildSetting::I()->LevelToShowGuild;
  // Reaching the level is enough: with 10 needed, 10 passes and 9 doesn't. The check also switches
  // the panels, so it isn't a mere question.
  if (level >= needed) {
    unlockPanel->SetActive(false);
    return true;
  }
  // The first call fills in the "?", turning "Level ?" into "Level 10" for instance. Later calls
  // find no "?" and leave the text alone.
  txtLock->SetText(ReplaceAll(txtLock->GetText(), "?", ToText(needed)));
  Only(unlockPanel);
  return false;
}

void SocialGuildLayer::ShowLoading(const std::string& msg) {
  loadingMsg->SetText(msg);
  loadingPanel->SetActive(true);
}
void SocialGuildLayer::HideLoading() { loadingPanel->SetActive(false); }
void SocialGuildLayer::ShowOffline() {
  // Tells OnUpdate to show the layer again once connected, and keeps it from coming here on every
  // update meanwhile.
  isReconnect = true;
  HideLoading();
  Only(noInternet);
}

void SocialGuildLayer::OpenTeamViewPanel(bool isNotification) {
  // An open panel is left alone, so the chosen tab isn't reset and no notification is sent.
  if (teamViewPanel->ActiveSelf()) return;
  Only(teamViewPanel);
  groupViewChatController->SetDefault();
  if (isNotification) Later(0.5f, Action<>([] { ITeamChat::Tell([](ITeamChat& chat) { chat.SendNotification(true); }); }));
}
void SocialGuildLayer::OpenNoTeamViewPanel() {
  if (!noTeamViewPanel->ActiveSelf()) Only(noTeamViewPanel);
}
void SocialGuildLayer::SetDefaultTab() { groupViewChatController->SetDefault(); }

void SocialGuildLayer::SetupChat() {
  if (Data::HasGuild() && CheckUnlock(UserLevel())) {
    // The chat is set up even while the layer is hidden; only the panel waits for it to be shown.
    ITeamChat::Tell([](ITeamChat& chat) { chat.SetUpChat(); });
    if (IsShow) OpenTeamViewPanel(false);
  }
  // Reads and clears the flag in one step, so a waiting Show is resumed once, and only if the
  // layer is still open.
  if (!std::exchange(isPauseShow, false)) return;
  HideLoading();
  if (IsShow) Show();
}

// The network comes and goes while it is looked at.
void SocialGuildLayer::OnUpdate() {
  if (!IsShow) return;
  if (!Device::IsConnected()) {
    if (!isReconnect) ShowOffline();
  } else if (std::exchange(isReconnect, false)) {
    noInternet->SetActive(false);
    Show();
  }
}

void SocialGuildLayer::RefreshTeamView(const List<Shared<GuildInfoAdvance>>& teams, const Document& last) {
  teamsView->RefreshUIListGuild(teams, last);
}
void SocialGuildLayer::AskForTeamsAgain() { teamsView->AskAgain(); }
void SocialGuildLayer::StopLoadMore() { teamsView->StopLoadMore(); }

void SocialGuildLayer::UpdateGuildInfo(const Shared<GuildInfoAdvance>& info) {
  guildInfo = info;
  const auto settings = SSGuildSetting::I();
  nameGuild->SetText(info->name);
  members->SetText(ToText(info->members.Count()) + "/" + ToText(settings->MaxMember));
  const auto teams = SocialGuildManager::I();
  teamScore->SetText(static_cast<int>(teams ? teams->SumScores(true) : 0));
  // A badge that isn't found leaves the previous picture in place.
  if (const auto badge = settings->GetBadgeByID(info->badgeId, false)) badgeGuild->SetSprite(badge);
  // Hidden pages are included, so they already hold this team when they open.
  for (const auto& view : teamViewPanel->AllBelow<MyTeamView>(Node::Hidden::Included)) view->UpdateUI(info);
}
void SocialGuildLayer::OnClickShowMyTeamView() {
  if (const auto teams = SocialGuildManager::I()) teams->LoadGuildInfo(TypeGuildInfo::PopupInfo);
}
void SocialGuildLayer::OnClickShowGuildDetail() {
  const auto popups = *SocialPopUpManager::Instance;
  if (guildInfo && popups) popups->ShowPopUp(SocialPopUpType::GuildInfor, guildInfo);
}

// ---------------------------------------------------------------- small things

void ButtonGuild::OnStart() {
  Get<Button>()->onClick.Add(Action<>([] { SocialGuildManager::ShowGuild(); }).With(this));
}

void TagGuildController::OnSelectTag(int index) {
  // The other tabs are told the chosen index, from which they work out the side to move to.
  for (const auto& tag : Tags) tag->Index == index ? tag->AnimShow() : tag->AnimHide(index);
}
void TagGuildItem::Show() {
  customViewCanvas->Show();
  tagGuildController->OnSelectTag(Index);
}
void TagGuildItem::Hide() { customViewCanvas->Hide(); }
void TagGuildItem::MoveTo(float x, float scale) {
  // Stops a running animation first, or two quick taps would have two of them pulling at the same
  // tab.
  tween::Of(rectTransform).Kill();
  tween::MoveAnchoredAlong(rectTransform, tween::Axis::X, x, 0.2f);
  tween::Scale(rectTransform, scale, 0.2f);
}
void TagGuildItem::AnimShow() {
  rectTransform->SetAsLast();
  // The chosen tab can't be tapped again until another one is chosen.
  button->SetInteractable(false);
  // Moves outwards by half the offset. With an Offset of 20, a baseX of 100 goes to 110, -100 goes
  // to -110, and 0 stays in the middle.
  MoveTo(baseX > 0 ? baseX + 0.5f * Offset : baseX < 0 ? baseX - 0.5f * Offset : baseX, 1.15f);
}
void TagGuildItem::AnimHide(int selected) {
  rectTransform->SetAsFirst();
  button->SetInteractable(true);
  // Moves away from the chosen tab by the full offset: with Offset 20 and baseX 100, a tab to its
  // right goes to 120, one to its left to 80. Counting from baseX keeps repeated choices from
  // adding up.
  MoveTo(Index < selected ? baseX - Offset : Index > selected ? baseX + Offset : baseX, 1);
}

void ChangeGuildTheme::OnCreate() {
  // The background is more see-through in the dark theme. The value changes only when the event is
  // raised, not on creation.
  ThemeManager::OnThemeChanged->Add(Action<bool>([this](bool isDark) { Background->SetAlpha(isDark ? 0.6f : 0.9f); }).With(this));
}
