/*
 * Turns the members of a team into rows, draws a single row and fills the own team's page.
 * ItemMemberData::Of flattens the team record, MyTeamView hands the rows to its scroll list, and
 * ItemMember draws the data it is given. A row carries what a tap needs, such as the kick action
 * and whether the viewer leads the team, so it doesn't look the team up again. Ranks follow the
 * order of the member list, so sort it first if levels should decide.
 */
#include "game/social/teams/item_member.h"

#include "game/social/kit/popups/ss_sub_view.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/profiles/social_profile_manager.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(ItemMember, FIELDS(textLeaderboard, imageLeaderboard, nameGuild, leaderObject, helps, level, background, helpsTitle, levelTitle)
                         OPERATIONS(OnClickItemMember) INTERFACE)
DESCRIBE(MyItemMember)
DESCRIBE(MyTeamView, FIELDS(nameGuild, badgeGuild, countMembers, infiniteScroll) OPERATIONS(OnClickDetail))

bool ItemMemberData::IsMyGuild(const GuildInfoAdvance& team) { return SocialAccountData::HasGuild() && team.id == SocialAccountData::GuildId(); }
bool ItemMemberData::IsMyOwnGuild(const GuildInfoAdvance& team) {
  // For somebody else's team the search is skipped and the answer is false.
  const MemberInfoAdvance* me = IsMyGuild(team) ? team.Find(SocialAccountData::UserID()) : nullptr;
  return me && me->IsAdmin();
}

std::vector<ItemMemberData> ItemMemberData::Of(const GuildInfoAdvance& team, const Action<std::string>& onKick) {
  const auto manager = SocialGuildManager::I();
  const std::string me = SocialAccountData::UserID();
  const bool isMine = IsMyGuild(team), isOwner = IsMyOwnGuild(team);
  std::vector<ItemMemberData> rows;
  for (const MemberInfoAdvance& member : team.members) {
    // An own entry without a name is filled from the manager's cached record. Only name, helps and
    // level come from there; id, role and profile are still read from the team's entry.
    const bool isNew = member.uid == me && member.name.empty() && manager;
    const MemberInfoAdvance& shown = isNew ? manager->meInfoAdvanceCaching : member;
    // Rows made so far plus one, so the first member gets 1. Members of equal level still get
    // different ranks.
    const int rank = static_cast<int>(rows.size()) + 1;
    rows.push_back({.id = member.uid,
                    .topNumber = rank,
                    .spriteLeaderBoard = SSGuildSetting::I()->GetMedal(rank),
                    .name = shown.name,
                    .helps = shown.HelpsOfThisWeek(),
                    .helpAt = shown.helpAt,
                    .level = shown.level,
                    .isYou = isNew || (member.uid == me && isMine),
                    .role = member.role,
                    .isMyOwnGuild = isOwner,
                    .moreInfo = member.moreInfo,
                    .OnKick = onKick});
  }
  return rows;
}

void ItemMember::UpdateUI(const Value& value) {
  if (!value.Is<ItemMemberData>()) return;
  data = value.Get<ItemMemberData>();
  const bool isTop = data.topNumber <= 3, isLeader = data.role == MemberInfoAdvance::ADMIN;
  // Number and medal are both switched each time, since the cell may have shown another rank
  // before. Rank 3 shows the medal, rank 4 the number.
  textLeaderboard->SetActive(!isTop);
  textLeaderboard->SetText(data.topNumber);
  imageLeaderboard->SetActive(isTop);
  if (data.spriteLeaderBoard) imageLeaderboard->SetSprite(data.spriteLeaderBoard);
  nameGuild->SetText(data.name);
  helps->SetText(data.helps);
  level->SetText(data.level);
  leaderObject->SetActive(isLeader);
  const Ref<Node> name = nameGuild->GetNode();
  // A leader's name is raised to 25 while leaderObject is shown. The 0 matters as well, as it
  // undoes the shift when the cell is given an ordinary member.
  name->SetAnchoredPosition({name->AnchoredPosition().x, isLeader ? 25.0f : 0.0f});
  const auto settings = SSGuildSetting::I();
  background->SetSprite(data.isYou ? settings->Cell_You : settings->Cell_Other);
  for (const auto& title : {helpsTitle, levelTitle}) title->SetColour(data.isYou ? settings->colorTextYou : settings->colorTextOther);
  // A missing profile becomes an empty map, so avatar and frame are still updated for this member.
  const ValueMap profile = data.moreInfo ? data.moreInfo : ValueMap();
  for (const auto& avatar : GetNode()->AllBelow<AvatarItem>(Node::Hidden::Included))
    if (!avatar->IsMine) avatar->CheckAndUpdateAvatar(profile);
  for (const auto& frame : GetNode()->AllBelow<FrameItem>(Node::Hidden::Included))
    if (!frame->IsMine) frame->UpdateFrame(SocialProfileManager::GetFrameCode(profile));
  // Raised last, so listeners find the row finished and its Data current. ItemPlayerGuildManager
  // hangs on this event.
  SocialAdvanceListener::Guild::UpdateUIMember->Raise(this);
}

void ItemMember::OnClickItemMember() {
  const auto popups = *SocialPopUpManager::Instance;
  // One's own row has no menu.
  if (!popups || data.isYou) return;
  List<SubViewButton> buttons;
  if (popups->HasPopup(SocialPopUpType::UserProfile))
    buttons.Add({.SubType = SubViewButtonType::ViewProfile,
                 .OnClicked = Action<>([popups, id = data.id] { popups->ShowPopUp(SocialPopUpType::UserProfile, id); })});
  // Only the viewer who leads this team may kick, and never a row with the admin role. Action and
  // id are copied, because the cell may hold another member by the time the button is pressed.
  if (data.isMyOwnGuild && data.role != MemberInfoAdvance::ADMIN)
    buttons.Add({.SubType = SubViewButtonType::KickMember, .OnClicked = Action<>([kick = data.OnKick, id = data.id] {
                                                             if (kick) kick(id);
                                                           })});
  // With nothing to offer no menu opens; otherwise it is given the position of the name.
  if (!buttons.Empty()) popups->ShowPopUp(SocialPopUpType::SubView, SubViewData{buttons, nameGuild->GetNode()->Position()});
}

// ---------------------------------------------------------------- the page

void MyTeamView::InitList() {
  // The exchange returns the old flag while setting it, so the list is set up once however often
  // the page is drawn.
  if (!std::exchange(IsInit, true)) infiniteScroll->Init({SSGuildSetting::I()->GetItemTemplate(GuildItemType::MemberGuild)});
}
void MyTeamView::Show() {
  CustomViewCanvas::Show();
  const auto teams = SocialGuildManager::I();
  if (!teams || !teams->GuildInfo) return;
  UpdateUI(teams->GuildInfo);
  infiniteScroll->PopUpViews();
}
void MyTeamView::UpdateUI(const Shared<GuildInfoAdvance>& next) {
  InitList();
  const auto settings = SSGuildSetting::I();
  if (nameGuild) nameGuild->SetText(next->name);
  if (countMembers) countMembers->SetText(ToText(next->members.Count()) + "/" + ToText(settings->MaxMember));
  if (badgeGuild)
    if (const auto badge = settings->GetBadgeByID(next->badgeId, false)) badgeGuild->SetSprite(badge);
  // Name, count and badge are redrawn on every call, but the rows only for another record object.
  // A record changed in place is still the same pointer and keeps its rows, so pass a new one to
  // rebuild them.
  if (team == next) return;
  team = next;
  infiniteScroll->DeactiveAllItem();
  // Captures nothing and looks the manager up when it runs, so the action doesn't depend on this
  // page still existing.
  const auto kick = [](std::string id) {
    if (const auto teams = SocialGuildManager::I()) teams->KickMember(id);
  };
  for (ItemMemberData& row : ItemMemberData::Of(*team, Action<std::string>(kick))) infiniteScroll->AddItemData(std::move(row));
}
void MyTeamView::OnClickDetail() {
  const auto popups = *SocialPopUpManager::Instance;
  if (team && popups) popups->ShowPopUp(SocialPopUpType::GuildInfor, team);
}
