/*
 * Shows the card of one player and keeps late answers off it. ReceiveData stores whose card it is
 * and has to run before OnEnter, since UpdateUI asks for that id. Show takes the profile that
 * comes back, draws its facts and, if it names a team, asks for that as well. Each of the two
 * requests remembers the value of opening it belongs to, and an answer whose number no longer
 * matches is dropped.
 */
#include "game/social/profiles/social_pop_up_user_profile.h"

#include "engine/time/animator.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/social_listener.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/profiles/avatar_item.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/profiles/social_profile_manager.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(SSProfileStat, FIELDS(_statName, _defaultValue))
DESCRIBE(SocialPopUpUserProfile,
         FIELDS(_loadingPanel, _editProfileIcon, _guildSign, _guildBadge, _displayName, _guildName, _joinedTime, _levelUser, _country,
                _joinedTimeFormat, _joinedTimeText, _levelText) OPERATIONS(ShowEditProfile, HideEditProfile, ShowTeam))

static const Ref<SocialPopUpManager>& PopUps() { return *SocialPopUpManager::Instance; }

void SSProfileStat::UpdateValue(const ValueMap& stats) {
  const std::string value = stats ? stats.Get(_statName).Text() : "";
  // No map, no entry and an empty entry all end in the default, so a number that was never counted
  // still shows something.
  Get<Text>()->SetText(value.empty() ? _defaultValue : value);
}

// ---------------------------------------------------------------- opening

bool SocialPopUpUserProfile::IsMine() const { return _currentUid.empty() || _currentUid == SocialAccountData::UserID(); }

void SocialPopUpUserProfile::ReceiveData(const Value& data) {
  _currentUid = data.Get<std::string>();
  // Switched off until Show has drawn the new card, so that the icon of the player's own card does
  // not linger on somebody else's while that loads.
  _editProfileIcon->SetActive(false);
}

void SocialPopUpUserProfile::OnEnter() {
  const Action<bool> listener(this, &SocialPopUpUserProfile::OnUpdatedProfile);
  SocialListener::OnUpdatedProfile->Remove(listener);   // it may open anew while it shows
  SocialListener::OnUpdatedProfile->Add(listener);
  // CanShowProfile is false without a connection, but also while the player is not logged in or
  // his own profile has not come. Both get the same notice, and no request starts.
  if (!SocialProfileManager::CanShowProfile()) {
    OnClickClose();
    return PopUps()->ShowPopUp(SocialPopUpType::Notice, SSLoginSetting::I()->NoInternetMessage);
  }
  if (IsMine()) SocialAdvanceListener::Profile::OnOpenMyProfile->Raise();
  SocialPopUp::OnEnter();
  if (const auto opening = TryGet<Animator>()) opening->Rebind();
  UpdateUI();
}

void SocialPopUpUserProfile::OnExit() {
  // Outdates the answers still on their way: a request sent with 3 finds 4 here and does nothing
  // to the closed card.
  opening++;
  SocialListener::OnUpdatedProfile->Remove(this, &SocialPopUpUserProfile::OnUpdatedProfile);
  SocialPopUp::OnExit();
  // An outdated answer never reaches Finish, so the loading panel has to be switched off here.
  SetLoading(false);
}

void SocialPopUpUserProfile::OnUpdatedProfile(bool success) {
  if (success && IsMine()) UpdateUI();
}
void SocialPopUpUserProfile::ShowEditProfile() {
  if (IsMine()) PopUps()->ShowPopUp(SocialPopUpType::EditProfile);
}
void SocialPopUpUserProfile::HideEditProfile() { PopUps()->HidePopUp(SocialPopUpType::EditProfile); }
void SocialPopUpUserProfile::ShowTeam() {
  // A copy, made before the card closes, so the id passed on does not depend on what closing does
  // to UserInfo.
  const std::string team = UserInfo.guild;
  const auto teams = SocialGuildManager::I();
  if (team.empty() || !teams) return;
  OnClickClose();
  teams->GetGuildInfo(team);
}

// ---------------------------------------------------------------- loading

void SocialPopUpUserProfile::SetLoading(bool on) {
  _isLoading = on;
  _loadingPanel->SetActive(on);
}

// Raising opening gives this request its own number. If two updates overlap as 1 and 2, only the
// answer to 2 is drawn, whichever comes first. An empty id asks for the player's own profile.
void SocialPopUpUserProfile::UpdateUI() {
  SetLoading(true);
  (*SocialProfileManager::Instance)->GetUserProfile(_currentUid, Action<Document>([this, mine = ++opening](const Document& snapshot) {
                                                                   if (mine == opening) Show(snapshot);
                                                                 }).With(this));
}

void SocialPopUpUserProfile::Show(const Document& snapshot) {
  // An empty document stands for a failed request as well as for a missing player, as
  // IGetUserProfile turns a failure into one.
  if (!snapshot) {
    Finish();
    OnClickClose();
    return PopUps()->ShowPopUp(SocialPopUpType::Notice, "User is not exist!");
  }
  // Leaves without Finish, so the loading state lasts until another load ends or the card closes.
  if (IsMine() && SocialAccountData::NeedToSetProfile())   // once it is set, the card loads again
    return PopUps()->ShowPopUp(SocialPopUpType::SetUpProfile, nullptr, nullptr, {this, &SocialPopUpUserProfile::OnClickClose});
  UserInfo = AdvanceUserInfo::Of(snapshot);
  ShowFacts();
  if (UserInfo.guild.empty()) {
    ShowGuild({});
    Finish();
  } else {
    (*SocialProfileManager::Instance)->GetGuildInfo(UserInfo.guild, Action<Document>([this, mine = opening](const Document& team) {
                                                                      // The team request took the number as it stood,
                                                                      // without raising it, because it is part of the same
                                                                      // load. A newer UpdateUI outdates both.
                                                                      if (mine != opening) return;
                                                                      ShowGuild(team);
                                                                      Finish();
                                                                      // With a team the event comes twice in one load,
                                                                      // once for the facts and once for the team, so a
                                                                      // listener must bear the repetition.
                                                                      SocialAdvanceListener::Profile::OnUpdateUIProfile->Raise(
                                                                          Ref<SocialPopUpUserProfile>(this));
                                                                    }).With(this));
  }
  _editProfileIcon->SetActive(IsMine());
  Panel->SetSize({Panel->Size().x, IsMine() ? heightOwn : heightOther});
  SocialAdvanceListener::Profile::OnUpdateUIProfile->Raise(Ref<SocialPopUpUserProfile>(this));
}

void SocialPopUpUserProfile::ShowFacts() {
  const auto& profile = UserInfo.profile;
  const auto game = *ISocialServicesData::Delegate;
  // A level of 0 counts as not stored. The player's own card then asks the game, somebody else's
  // stays at 0, and 0 leaves the level text empty.
  const int level = profile && profile->level != 0 ? profile->level : IsMine() && game ? game->UserLevel() : 0;
  _displayName->UpdateValue(UserInfo.displayName);
  _country->UpdateValue(SSCountry::IsContainsCode(UserInfo.country) ? SSCountry::GetNameByCode(UserInfo.country) : "");
  _joinedTime->UpdateValue(profile ? Format(_joinedTimeText, profile->joinedTime.ToText(_joinedTimeFormat)) : "");
  _levelUser->UpdateValue(level ? Format(_levelText, level) : "");
  // A copy, because the next line may add an entry that must not end up in the map kept by
  // UserInfo.
  const ValueMap stats = profile && profile->stats ? profile->stats.Copy() : ValueMap();
  // The level being played is not finished yet: level 8 gives 7 and level 1 gives 0. A stored
  // number goes first.
  if (!stats.Has("levels") && level > 0) stats.Set("levels", level - 1);
  for (const auto& stat : GetNode()->AllBelow<SSProfileStat>(Node::Hidden::Included)) stat->UpdateValue(stats);
  for (const auto& avatar : GetNode()->AllBelow<AvatarItem>(Node::Hidden::Included))
    if (!avatar->IsMine) avatar->CheckAndUpdateAvatar(UserInfo);
  for (const auto& frame : GetNode()->AllBelow<FrameItem>(Node::Hidden::Included))
    if (!frame->IsMine) frame->CheckAndUpdateFrame(UserInfo);
}

// Takes an empty document too: it clears the name and hides badge and sign, so nothing of the
// former card's team remains.
void SocialPopUpUserProfile::ShowGuild(const Document& team) {
  const std::string badge = team ? team.fields.Get("badgeId").Text() : "";
  _guildName->UpdateValue(team ? team.fields.Get("name").Text() : "");
  _guildBadge->SetActive(!badge.empty());
  _guildSign->SetActive(static_cast<bool>(team));
  if (!badge.empty()) _guildBadge->SetSprite(SSGuildSetting::I()->GetBadgeByID(badge, false));
}

void SocialPopUpUserProfile::Finish() {
  SetLoading(false);
  if (OnLoaded) OnLoaded();
}
