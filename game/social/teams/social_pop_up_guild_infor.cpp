/*
 * Shows one team, the player's own or another, and lets him join, leave, change teams, edit or
 * kick from there. ReceiveData chooses the buttons and UpdateData fills in the texts and rows from
 * Data. A request puts up the loading and goes to SocialGuildManager; its answer returns as a
 * GuildListener event, and the handler usually finishes through End. Changing teams chains two
 * requests, as the answer to leaving sends the application, and IsLeaveAndJoin tells the handlers
 * that they are within such a chain.
 */
#include "game/social/teams/social_pop_up_guild_infor.h"

#include "engine/scene/follow.h"
#include "engine/ui/tweens.h"
#include "game/online/i_social_services_constant.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/item_member.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(SocialPopUpGuildInfor, FIELDS(guildFlag, nameGuild, desTeam, members, teamScore, weeklyHelps, requiredLevel, infiniteScroll, btnEdit,
                                       btnJoin, btnLeave, confirmLeavePopUp, confirmLeavePanel, changeGuildPopUp, changeGuildPopUpPanel,
                                       txtCurrentName, txtNewName, imgCurrentGuild, imgNewGuild, editGuildPopUp, editGuildPanel)
                                    OPERATIONS(OnClickJoin, OnClickLeave, OnClickConfirmLeave, OnClickChangeGuild, OnClickCloseConfirmLeave,
                                               OnClickCloseChangeGuild, OnClickCloseEditGuild, OnClickEdit))

using Account = SocialAccountData;

void SocialPopUpGuildInfor::OnEnable() {
  // These events also come for calls made elsewhere, so each handler first asks whether the popup
  // is shown.
  Follow(GuildListener::OnLeave, this, &SocialPopUpGuildInfor::OnLeaveGuild);
  Follow(GuildListener::OnUpdateInfo, this, &SocialPopUpGuildInfor::OnUpdateInfo);
  Follow(GuildListener::OnSendApplication, this, &SocialPopUpGuildInfor::OnSendGuildApplication);
  Follow(GuildListener::OnKickMember, this, &SocialPopUpGuildInfor::OnKickGuildMember);
}

// ---------------------------------------------------------------- what it shows

void SocialPopUpGuildInfor::ReceiveData(const Value& data) {
  // The list is set up once, with the first data, and used again for each team after that.
  if (!std::exchange(IsInit, true)) infiniteScroll->Init({SSGuildSetting::I()->GetItemTemplate(GuildItemType::MemberGuild)});
  Data = data.Get<Shared<GuildInfoAdvance>>();
  if (!Data) return;
  const bool isMine = ItemMemberData::IsMyGuild(*Data);
  const MemberInfoAdvance* leader = Data->Leader();
  const bool mayEdit = isMine && leader && leader->uid == Account::UserID();
  btnEdit->SetActive(mayEdit);
  // Mirrors the edit button: with that at x = 150, this one stands at -150.
  btnLeave->SetAnchoredPosition({mayEdit ? -btnEdit->AnchoredPosition().x : 0, btnLeave->AnchoredPosition().y});   // alone in the middle
  btnJoin->SetActive(!isMine);
  btnLeave->SetActive(isMine);
  Data->SortData();
  UpdateData();
}

void SocialPopUpGuildInfor::UpdateData() {
  if (!Data) return;
  infiniteScroll->DeactiveAllItem();
  const auto settings = SSGuildSetting::I();
  // Without a picture for this id, the flag keeps the one it had.
  if (const auto badge = settings->GetBadgeByID(Data->badgeId, false)) guildFlag->SetSprite(badge);
  nameGuild->SetText(Data->name);
  members->SetText(ToText(Data->members.Count()) + "/" + ToText(settings->MaxMember));
  requiredLevel->SetText(Data->levelRequire);
  desTeam->SetText(Data->description);
  int helps = 0;
  for (ItemMemberData& row : ItemMemberData::Of(*Data, Action<std::string>(this, &SocialPopUpGuildInfor::OnKick))) {
    // Read before the row is moved into the list.
    helps += row.helps;
    infiniteScroll->AddItemData(std::move(row));
  }
  weeklyHelps->SetText(helps);
  teamScore->SetText(static_cast<int>(SumScores(false)));
}

// The flag has no effect here: all members of the shown team count, the player included, each with
// the level listed there.
float SocialPopUpGuildInfor::SumScores(bool) const {
  float sum = 0;
  for (const MemberInfoAdvance& member : Data->members) sum += static_cast<float>(member.level);
  return sum;
}

void SocialPopUpGuildInfor::OnEnter() {
  SocialPopUp::OnEnter();
  CloseForms();
  if (const auto popups = *SocialPopUpManager::Instance) popups->HidePopUp(SocialPopUpType::SubView);
}
void SocialPopUpGuildInfor::OnExit() {
  SocialPopUp::OnExit();
  CloseForms();   // else they lie behind the next popup
}
void SocialPopUpGuildInfor::CloseForms() {
  OnClickCloseConfirmLeave();
  OnClickCloseChangeGuild();
  OnClickCloseEditGuild();
}
void SocialPopUpGuildInfor::OnClickClose() {
  SocialPopUp::OnClickClose();
  infiniteScroll->DOVerticalNormalized(1, 0);
}

void SocialPopUpGuildInfor::OnKeyBack() {
  // One press closes one form; the popup itself closes only when none is open.
  for (const Ref<Node>& form : {confirmLeavePopUp, changeGuildPopUp, editGuildPopUp->GetNode()})
    if (form->ActiveSelf()) return form->SetActive(false);
  OnClickClose();
}

void SocialPopUpGuildInfor::DoAnimPopUp(const Ref<Node>& object, const Ref<Node>& panel) {
  // An earlier tween that is still running would go on changing the scale set below.
  tween::Of(panel).Kill();
  panel->SetLocalScale({0.8f, 0.8f, 0.8f});
  object->SetActive(true);
  tween::Scale(panel, 1, 0.1f);
}

// ---------------------------------------------------------------- in

void SocialPopUpGuildInfor::OnClickJoin() {
  const auto game = *ISocialServicesData::Delegate;
  const auto teams = SocialGuildManager::I();
  if (!Data || Data->id.empty() || !game || !teams) return;
  const auto settings = SSGuildSetting::I();
  const int level = game->UserLevel();
  if (level < settings->LevelToShowGuild)
    return SocialGuildManager::ShowNotice("Reach Level " + ToText(settings->LevelToShowGuild) + " to Join Team!");
  // The required level is kept as text; if it is no number, the click ends here. With "20" and a
  // player at 15, the notice below appears.
  const auto needed = ParseInt(Data->levelRequire);
  if (!needed) return;
  if (level < *needed) return SocialGuildManager::ShowNotice("Your level is not enough to join this team");
  if (Data->members.Count() >= settings->MaxMember) return SocialGuildManager::ShowNotice("Unavailable slot, please join another team");
  // Comes after the checks of level and room, so nobody is asked to give up his team for one that
  // he can't enter.
  if (Account::HasGuild()) return ChangeTeam();
  if (Account::NeedToSetProfile()) return (*SocialPopUpManager::Instance)->ShowPopUp(SocialPopUpType::SetUpProfile);
  // Left over from an earlier change of teams, it would make a refused application look like the
  // loss of his own team.
  IsLeaveAndJoin = false;
  teams->ApplyToGuild(Data->id);
  ShowLoading();
}

void SocialPopUpGuildInfor::ChangeTeam() {
  ShowLoading();
  // Only gathers what the question shows; nothing is left or joined until the player confirms. If
  // his team is already loaded, the answer comes within this call.
  SocialGuildManager::I()->GetGuildInfo(Action<bool, Shared<GuildInfoAdvance>>([this](bool success, Shared<GuildInfoAdvance> own) {
                                          (*SocialPopUpManager::Instance)->HideLoadingInstant();
                                          if (!success) return SocialGuildManager::ShowNotice("Error!Please Try Again!");
                                          const auto settings = SSGuildSetting::I();
                                          txtCurrentName->SetText(own->name);
                                          txtNewName->SetText(Data->name);
                                          imgCurrentGuild->SetSprite(settings->GetBadgeByID(own->badgeId, false));
                                          imgNewGuild->SetSprite(settings->GetBadgeByID(Data->badgeId, false));
                                          DoAnimPopUp(changeGuildPopUp, changeGuildPopUpPanel);
                                        }).With(this));
}

// ---------------------------------------------------------------- out

void SocialPopUpGuildInfor::Leave(bool andJoin) {
  // Must be set before the request, since OnLeaveGuild reads it to tell a plain leave from a
  // change of teams.
  IsLeaveAndJoin = andJoin;
  ShowLoading();
  if (const auto teams = SocialGuildManager::I()) teams->LeaveGuild();
}
void SocialPopUpGuildInfor::OnClickLeave() { DoAnimPopUp(confirmLeavePopUp, confirmLeavePanel); }
void SocialPopUpGuildInfor::OnClickConfirmLeave() { Leave(false); }
void SocialPopUpGuildInfor::OnClickChangeGuild() {
  if (Data->isPublic) return Leave(true);
  ShowLoading();   // nobody joins a closed team by himself: he would lose his own for nothing
  End(false);
}

void SocialPopUpGuildInfor::OnClickEdit() {
  editGuildPopUp->SetData(Data);
  editGuildPopUp->SetActive(true);
  editGuildPopUp->Show();
  DoAnimPopUp(editGuildPopUp->GetNode(), editGuildPanel);
}
void SocialPopUpGuildInfor::OnClickCloseEditGuild() { editGuildPopUp->SetActive(false); }

void SocialPopUpGuildInfor::OnKick(std::string memberId) {
  // Kept until the answer, when OnKickGuildMember looks for this member in the list.
  kickMemberID = memberId;
  ShowLoading();
  if (const auto teams = SocialGuildManager::I()) teams->KickMember(memberId);
}

// ---------------------------------------------------------------- what became of it

void SocialPopUpGuildInfor::ShowLoading() {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowLoading("Loading...", 35);
}
void SocialPopUpGuildInfor::End(bool success, bool closes) {
  const auto popups = *SocialPopUpManager::Instance;
  if (!popups) return;
  popups->HideLoading(success ? "Success" : "Fail", 1);
  // The popup stays for the second in which the result is shown. After a failure, or when closes
  // is false, it remains open.
  if (success && closes) Later(1, Action<>([this] { OnClickClose(); }));
}

void SocialPopUpGuildInfor::OnSendGuildApplication(bool isFaulted, std::string, Value result) {
  if (!IsShow) return;
  const bool success = !isFaulted && result["success"].Get<bool>();
  // His old team is already gone and the new one has refused him, so he is sent to look for
  // another.
  if (!success && IsLeaveAndJoin) return SocialGuildManager::ShowTeams();
  End(success);
}

void SocialPopUpGuildInfor::OnLeaveGuild(bool isFaulted, std::string, Value) {
  if (!IsShow) return;
  // Only the first half of the change is done. End isn't called, so the loading stays until the
  // application is answered.
  if (!isFaulted && IsLeaveAndJoin) return SocialGuildManager::I()->ApplyToGuild(Data->id);
  End(!isFaulted);
}

void SocialPopUpGuildInfor::OnUpdateInfo(bool isFaulted, std::string, Value) {
  if (!IsShow) return;
  const auto game = *ISocialServicesData::Delegate;
  // Paid only when the cloud has accepted the edit.
  if (!isFaulted && game) game->SetUserGold(game->UserGold() - SSGuildSetting::I()->PriceEditGuild);
  End(!isFaulted);
  if (!isFaulted) Later(1, Action<>([this] { OnClickCloseEditGuild(); }));
}

void SocialPopUpGuildInfor::OnKickGuildMember(bool isFaulted, std::string, Value) {
  if (!IsShow) return;
  // The popup stays open with the shortened list.
  End(!isFaulted, false);
  if (isFaulted) return;
  // Runs from the end because RemoveAt moves the later members down. Of three, with the middle one
  // kicked, it visits 2, removes 1 and still finds 0 in its place.
  for (int i = Data->members.Count(); i-- > 0;)
    if (Data->members[i].uid == kickMemberID) Data->members.RemoveAt(i);
  // Draws the rows anew, and with them the member count, the score and the helps, without waiting
  // for a load.
  UpdateData();
}
