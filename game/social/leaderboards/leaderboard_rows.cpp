/*
 * Fills the rows of the player and team boards from one map per entry, and opens the popups that
 * belong to them. A scroll list hands its data to UpdateItemData, which hides the row when there
 * is no map and otherwise goes on to UpdateUI. For players, UpdateUI first reads the map into a
 * LeaderboardPlayer, then sets the pictures and texts, calls the virtual CustomUI and last tells
 * the listeners. Team rows share Fill and differ in what follows it. Clicks use what the last
 * filling left in the row.
 */
#include "game/social/leaderboards/leaderboard_rows.h"

#include "game/app/effects/shine_effects.h"
#include "game/core/sound/audio_system.h"
#include "game/social/kit/popups/ss_sub_view.h"
#include "game/social/kit/popups/ss_tool_tip.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"
#include "game/social/mail/ss_gift_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(ItemLeaderBoard, INTERFACE)
DESCRIBE(ItemPlayerLeaderboard, FIELDS(BG, Flag, Medal, RankGO, Rank, UserName, GuildName, GuildBadge, Score, txtScore) OPERATIONS(OnClickItem))
DESCRIBE(ItemSeasonalLeaderboard, FIELDS(RectChest) OPERATIONS(OnClickChest))
DESCRIBE(ItemGuildLeaderboard,
         FIELDS(BG, Flag, Medal, RankGO, Rank, Capacity, Score, txtCapacity, txtScore) FIELD_NAMED("Name", Name_) OPERATIONS(OnClickGuildItem))
DESCRIBE(QbItemGuildLeaderboard)
DESCRIBE(QbItemLeaderBoard, FIELDS(BG, Flag, Medal, RankGO, Rank, Name_, Score))
DESCRIBE(DropdownListerner)
DESCRIBE(ItemTopSpacing, FIELDS(prefixStr, txtTopCount) INTERFACE)

using Hub = SocialAdvanceListener::Leaderboard;

namespace {

// Ranks count from 0: rank 2 still gets a medal, rank 3 shows the number 4. Medal, number and
// shine are set either way, since a row may have shown another entry before.
void ShowRank(int rank, const Ref<Image>& row, const Ref<Image>& medal, const Ref<Node>& number, const Ref<Text>& text) {
  if (const auto shine = row->TryGet<ShinyEffectLoop>()) shine->SetEnabled(rank == 0);
  const bool isTop = rank >= 0 && rank < 3;
  medal->SetActive(isTop);
  number->SetActive(!isTop);
  if (isTop)
    medal->SetSprite(SSLeaderboardSetting::I()->GetMedal(rank));
  else
    text->SetText(rank + 1);
}
void ShowTeam(const std::string& id) {
  if (const auto teams = SocialGuildManager::I()) teams->GetGuildInfo(id);
}
// Without a button there would be nothing to choose, so no popup opens then.
void Open(const List<SubViewButton>& buttons, Vec3 position) {
  const auto popups = *SocialPopUpManager::Instance;
  if (popups && !buttons.Empty()) popups->ShowPopUp(SocialPopUpType::SubView, SubViewData{buttons, position});
}

}   // namespace

// ---------------------------------------------------------------- players

LeaderboardPlayer LeaderboardPlayer::Of(const ValueMap& entry) {
  // Name and team come from "moreInfo" if the entry has it, or else from the entry itself; uid,
  // country, score and rank are read from the entry in both cases. The rank is the one under
  // "rank", not the "currentRank" that MergeRanks writes.
  const ValueMap more = entry.Get("moreInfo").Get<ValueMap>(nullptr), source = more ? more : entry;
  const auto text = [](const ValueMap& map, const char* key) { return map.Get(key).Text(); };
  LeaderboardPlayer player{.uid = text(entry, "uid"),
                           .userName = text(source, "displayName"),
                           .country = text(entry, "filterValue"),
                           .guildName = text(source, "guildName"),
                           .score = text(entry, "value"),
                           .rank = static_cast<int>(entry.Get("rank").Number()),
                           .isMe = entry.Get("isme").Get<bool>(),
                           .profile = more};
  // Both ids are taken from "moreInfo" alone. An entry without it may show a team's name, but
  // OpenMenu then offers no button for the team.
  if (more) player.guildID = text(more, "guildID"), player.guildBadgeID = text(more, "guildBadgeID");
  if (!player.isMe) return player;
  // An empty country or name of one's own doesn't replace what the entry says.
  if (const std::string country = SocialAccountData::UserCountry(); !country.empty()) player.country = country;
  if (const std::string name = SocialAccountData::UserName(); !name.empty()) player.userName = name;
  return player;
}

void LeaderboardPlayer::ShowPortraits(const Ref<Node>& row) const {
  // A player without a profile passes on an empty map instead of null, and his portraits are still
  // updated, so that the row isn't simply left with those of the player before.
  const ValueMap shown = profile ? profile : ValueMap();
  for (const auto& avatar : row->AllBelow<AvatarItem>(Node::Hidden::Included))
    if (!avatar->IsMine) avatar->CheckAndUpdateAvatar(shown);
  for (const auto& frame : row->AllBelow<FrameItem>(Node::Hidden::Included))
    if (!frame->IsMine) frame->CheckAndUpdateFrame(shown);
}

void LeaderboardPlayer::OpenMenu(Vec3 position) const {
  const auto popups = *SocialPopUpManager::Instance;
  List<SubViewButton> buttons;
  // The profile is offered only where the game has such a popup. Both actions hold copies of the
  // ids, because the row may be showing somebody else by the time a button is pressed.
  if (popups && popups->HasPopup(SocialPopUpType::UserProfile))
    buttons.Add({.SubType = SubViewButtonType::ViewProfile,
                 .OnClicked = Action<>([popups, id = uid] { popups->ShowPopUp(SocialPopUpType::UserProfile, id); })});
  if (!guildID.empty()) buttons.Add({.SubType = SubViewButtonType::ViewTeam, .OnClicked = Action<>([id = guildID] { ShowTeam(id); })});
  Open(buttons, position);
}

void ItemPlayerLeaderboard::UpdateItemData(const Value& data) {
  _infor = data.Get<ValueMap>(nullptr);
  if (!_infor) return Hide();
  UpdateUI(_infor);
  if (OnUpdateData) OnUpdateData(_infor);
}

void ItemPlayerLeaderboard::UpdateUI(const ValueMap& infor) {
  // Both are set before anything is drawn, as CustomUI takes no parameters and reads them from the
  // row. UpdateUI can also be called directly, without UpdateItemData.
  _infor = infor;
  player = LeaderboardPlayer::Of(infor);
  player.ShowPortraits(GetNode());
  ShowRank(player.rank, BG, Medal, RankGO, Rank);
  const auto settings = SSLeaderboardSetting::I();
  BG->SetSprite(settings->GetCell(player.rank, player.isMe));
  txtScore->SetColour(player.isMe ? settings->colorTextYou : settings->colorTextOther);
  const Shared<Sprite> flag = SSCountry::GetFlagSpriteByCode(player.country);
  Flag->SetActive(static_cast<bool>(flag));
  if (flag) Flag->SetSprite(flag);
  Score->SetText(player.score);
  UserName->SetText(player.userName);
  CustomUI();
  // Raised last, so that listeners find the row complete and what they change isn't overwritten by
  // this filling.
  Hub::UpdateUIPlayer->Raise(this);
}

void ItemPlayerLeaderboard::CustomUI() {
  const Shared<Sprite> badge = SSGuildSetting::I()->GetBadgeByID(player.guildBadgeID, true);
  const bool hasTeam = !player.guildName.empty();
  const Ref<Node> name = UserName->GetNode(), team = GuildName->GetNode();
  // With a team, the two lines stand half a name's height above and below 5: a height of 40 puts
  // the name at 25 and the team at -15. Without one the name stands at 5. Both heights are worked
  // out afresh rather than from the last position, so repeated filling doesn't shift them.
  const float half = name->Size().y * 0.5f;
  name->SetAnchoredPosition({name->AnchoredPosition().x, hasTeam ? 5 + half : 5});
  team->SetActive(hasTeam);
  GuildBadge->SetActive(hasTeam && badge);
  if (!hasTeam) return;
  GuildName->SetText(player.guildName);
  if (badge) GuildBadge->SetSprite(badge);
  // With the name at x 100, the team's name starts at 150 beside a badge, and at 100 without one.
  const float beside = name->AnchoredPosition().x + (badge ? 50.0f : 0.0f);   // the badge stands before it
  team->SetAnchoredPosition({beside, 5 - half});
}

void ItemPlayerLeaderboard::OnClickItem() { player.OpenMenu(GuildName->GetNode()->Position()); }

void ItemSeasonalLeaderboard::CustomUI() {
  ItemPlayerLeaderboard::CustomUI();
  // The list is put into the map on the device. SeasonFiles::Save leaves it out, so entries loaded
  // from a file have no chest until "gifts" is set again.
  SetGift(_infor.Get("gifts").Get<List<SSGiftInfo>>(nullptr));
}
void ItemSeasonalLeaderboard::SetGift(const List<SSGiftInfo>& gifts) {
  _gifts = gifts;
  // Null hides the chest; what counts is whether there is a list.
  RectChest->SetActive(static_cast<bool>(gifts));
}
void ItemSeasonalLeaderboard::OnClickChest() { ShowGifts(_gifts, RectChest->Position()); }
void ItemSeasonalLeaderboard::ShowGifts(const List<SSGiftInfo>& gifts, Vec3 position) {
  const auto popups = *SocialPopUpManager::Instance;
  if (popups && gifts && !gifts.Empty())
    popups->ShowPopUp(SocialPopUpType::ToolTip,
                      ToolTipData{.Position = position, .Message = SSGiftSetting::I()->GetGiftMessage(gifts), .FontSize = 84});
}

void DropdownListerner::OnPointerClick(const PointerEvent&) { AudioSystem::playEffect("Button2", 0.85f); }

// ---------------------------------------------------------------- teams

void ItemGuildLeaderboard::UpdateItemData(const Value& data) {
  const ValueMap infor = data.Get<ValueMap>(nullptr);
  infor ? UpdateUI(infor) : Hide();
}

// Does what both kinds of team row have in common and tells no listener, which is left to
// UpdateUI.
void ItemGuildLeaderboard::Fill(const ValueMap& infor) {
  const int rank = static_cast<int>(infor.Get("rank").Number());
  const bool isMe = infor.Get("isme").Get<bool>();
  const auto settings = SSLeaderboardSetting::I();
  const auto teams = SSGuildSetting::I();
  ShowRank(rank, BG, Medal, RankGO, Rank);
  BG->SetSprite(settings->GetCell(rank, isMe));
  const Colour colour = isMe ? settings->colorTextYou : settings->colorTextOther;
  txtCapacity->SetColour(colour);
  txtScore->SetColour(colour);
  if (const auto badge = teams->GetBadgeByID(infor.Get("badgeId").Text(), false)) Flag->SetSprite(badge);
  Name_->SetText(infor.Get("displayName").Text());
  Score->SetText(infor.Get("value").Text());
  // A team whose entry lacks "countMember" counts as one member: with a MaxMember of 50 it reads
  // "1/50".
  Capacity->SetText((infor.Has("countMember") ? infor.Get("countMember").Text() : "1") + "/" + ToText(teams->MaxMember));
  // In a team's entry "uid" is the id of the team, and OnClickGuildItem opens the team by it.
  guildID = infor.Get("uid").Text();
}
void ItemGuildLeaderboard::UpdateUI(const ValueMap& infor) {
  Fill(infor);
  Hub::UpdateUIGuild->Raise(this);
}
void ItemGuildLeaderboard::OnClickGuildItem() {
  Open({{.SubType = SubViewButtonType::ViewTeam, .OnClicked = Action<>([id = guildID] { ShowTeam(id); })}}, Name_->GetNode()->Position());
}

void QbItemGuildLeaderboard::UpdateUI(const ValueMap& infor) {
  Fill(infor);
  const auto teams = SSGuildSetting::I();
  // Has to come after Fill, which gives BG the cell of the ordinary boards. Listeners of
  // UpdateUIGuild don't hear of these rows.
  BG->SetSprite(infor.Get("isme").Get<bool>() ? teams->Cell_You : teams->Cell_Other);
}
