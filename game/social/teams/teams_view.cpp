/*
 * Fills the lists of teams, either with the results of a search by name or with suggestions that
 * are loaded page by page. Both become rows through AddTeam, and a tapped row opens the team's
 * pop-up. In TeamsView, isShowSuggest says which of the two owns the list, LastData is where the
 * next page starts, and isLoading and stopLoadMore hold back further requests from scrolling.
 */
#include "game/social/teams/teams_view.h"

#include "game/online/i_social_services_constant.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_settings.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(ItemGuild, FIELDS(txtName, txtCountMember, imageBadge) OPERATIONS(OnClickView) INTERFACE)
DESCRIBE(SearchView, FIELDS(ClearOnExit, infiniteScroll, inputFieldSearch, NoInternetLayer, noticeSearch, nothingFound, customNotice, NoticeAction)
                         OPERATIONS(Search))
DESCRIBE(TeamsView)

using Method = FirestoreQueryMethod;

constexpr int kPage = 10;

// ---------------------------------------------------------------- a row

void ItemGuild::UpdateUI(const Value& value) {
  data = value.Get<ItemGuildData>();
  if (!data.info) return;
  txtName->SetText(data.info->name);
  txtCountMember->SetText(ToText(data.info->members.Count()) + "/" + ToText(data.maxMember));
  // Passing false asks for the first badge when the id is unknown, so the old picture stays only
  // if that one is missing too.
  if (const auto badge = SSGuildSetting::I()->GetBadgeByID(data.info->badgeId, false)) imageBadge->SetSprite(badge);
}
void ItemGuild::OnClickView() {
  if (data.OnClick) data.OnClick(this);
}

// ---------------------------------------------------------------- searching

void SearchView::InitList() {
  // The exchange sets the flag and returns its old value, so the list gets its template once,
  // however often the view is shown.
  if (!std::exchange(IsInit, true)) infiniteScroll->Init({SSGuildSetting::I()->GetItemTemplate(GuildItemType::Guild)});
}
void SearchView::Show() {
  InitList();
  CustomViewCanvas::Show();
}
void SearchView::Hide() {
  CustomViewCanvas::Hide();
  if (!ClearOnExit) return;
  ClearAllListGuild();
  ClearTextSearch();
}
void SearchView::ClearAllListGuild() {
  // Clearing may come before the first Show, when the list has no template yet.
  if (IsInit) infiniteScroll->DeactiveAllItem();
  if (nothingFound) nothingFound->SetActive(false);
}
void SearchView::ClearTextSearch() { inputFieldSearch->SetText(""); }

void SearchView::AddTeam(const Shared<GuildInfoAdvance>& team) {
  team->SortData();
  infiniteScroll->AddItemData(ItemGuildData{team, SSGuildSetting::I()->MaxMember, Action<Ref<ItemGuild>>(this, &SearchView::OnClick)});
}
void SearchView::UpdateUIListGuilds(const List<Shared<GuildInfoAdvance>>& teams) {
  ClearAllListGuild();
  for (const auto& team : teams)
    if (team->id != SocialAccountData::GuildId()) AddTeam(team);
  // Counted after the player's own team was left out, so a search that finds just that team shows
  // nothingFound too.
  if (nothingFound) nothingFound->SetActive(infiniteScroll->ListItemElementCount() == 0);
  infiniteScroll->PopUpViews();
}
void SearchView::OnClick(Ref<ItemGuild> row) {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowPopUp(SocialPopUpType::GuildInfor, row->Data().info);
}

bool SearchView::CheckSearch() {
  // Counts code points and not bytes: "éé" takes four bytes in UTF-8 but is still one letter short
  // of the three needed.
  if (CodePoints(inputFieldSearch->GetText()).size() > 2) return true;
  if (customNotice)
    NoticeAction.Raise();
  else
    noticeSearch->Show(2, 1);
  return false;
}

void SearchView::Search() {
  if (!CheckSearch()) return;
  // Set both ways, so a search made once the network is back also takes the layer away.
  NoInternetLayer->SetActive(!Device::IsConnected());
  const auto teams = SocialGuildManager::I();
  if (!Device::IsConnected() || !teams) return;
  if (const auto game = *ISocialServicesData::Delegate) game->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_GUILD_SEARCH, nullptr);
  teams->SearchGuild(inputFieldSearch->GetText(),
                     Action<bool, List<Shared<GuildInfoAdvance>>>([this](bool success, List<Shared<GuildInfoAdvance>> found) {
                       if (!success) return;
                       // Comes only with a successful answer. TeamsView turns the suggestions off
                       // here, so a page still on its way can't add rows to the results; a failed
                       // search leaves them on.
                       OnFound();
                       UpdateUIListGuilds(found);
                     }).With(this));
}

// ---------------------------------------------------------------- suggestions

void TeamsView::OnStart() {
  SearchView::OnStart();
  infiniteScroll->onValueChanged.Add(this, &TeamsView::OnChangeValueScrollRect);
  inputFieldSearch->onEndEdit.Add(this, &TeamsView::OnEndEditSearch);
}
void TeamsView::OnEnable() {
  if (IsShow) Show();   // the network may have gone before the list came
}
void TeamsView::OnEndEditSearch(std::string text) {
  // An emptied field brings the suggestions back; if they are still showing, ShowSuggestGuild
  // returns at once.
  if (text.empty()) ShowSuggestGuild();
}

void TeamsView::Show() {
  InitList();
  CustomViewCanvas::Show();
  // This view's Hide clears nothing, so rows from the last visit are shown again without a new
  // request.
  if (infiniteScroll->ListItemElementCount() > 0) return infiniteScroll->PopUpViews();
  // Needed when no rows ever came: with the flag still set, ShowSuggestGuild would return without
  // asking.
  isShowSuggest = false;
  ShowSuggestGuild();
}

void TeamsView::ShowSuggestGuild() {
  if (std::exchange(isShowSuggest, true)) return;
  ClearAllListGuild();
  // Must come before LoadGuildList, which starts from LastData; an old one would skip the first
  // pages.
  RefreshPagination();
  if (const auto teams = SocialGuildManager::I()) teams->Layer()->ShowLoading("Loading...");
  LoadGuildList();
}
void TeamsView::RefreshPagination() {
  LastData = Document();
  isLoading = stopLoadMore = false;
}

void TeamsView::LoadGuildList() {
  static const char* const kCount = "privateData.memberCount";
  // With a MaxMember of 50, a team of 49 comes first and a full one of 50 is left out.
  if (const auto& teams = *GuildManager::instance)
    teams->LoadGuildList(kPage, {{Method::LESS, ValueList{kCount, SSGuildSetting::I()->MaxMember}}, {Method::ORDER_DESCENDING, kCount}}, LastData);
}

void TeamsView::RefreshUIListGuild(const List<Shared<GuildInfoAdvance>>& page, const Document& last) {
  // Reset before the returns below, or scrolling could not ask for a page again.
  isLoading = false;
  if (!isShowSuggest) return;   // a search came first
  LastData = last;
  const bool isOnline = Device::IsConnected();
  NoInternetLayer->SetActive(!isOnline);
  infiniteScroll->SetActive(isOnline);
  if (!isOnline || !LoginManager::IsLoggedIn()) return;
  const bool isFirst = infiniteScroll->ListItemElementCount() == 0;
  for (const auto& team : page) AddTeam(team);
  if (isFirst) infiniteScroll->PopUpViews();
}
void TeamsView::AskAgain() {
  // isLoading stays set during the wait, so scrolling doesn't ask as well. If the view is inactive
  // by then, the flag is just released.
  Later(2, Action<>([this] { IsActive() ? LoadGuildList() : void(isLoading = false); }));
}
void TeamsView::StopLoadMore() {
  SocialServices::Logger::Log("Stop Load More!");
  isLoading = false;
  // Holds until RefreshPagination starts the suggestions anew.
  stopLoadMore = true;
}

void TeamsView::OnChangeValueScrollRect(Vec2 position) {
  const int rows = infiniteScroll->ListItemElementCount();
  // This is whole-number division: one to four rows give 4, 2, 1 and 1, and five or more give 0,
  // so after a full page of 10 the position must drop below 0.
  if (stopLoadMore || !isShowSuggest || isLoading || rows == 0 || position.y >= static_cast<float>(4 / rows)) return;
  // Set now and not in the delayed call, as more scroll events can come before that runs.
  isLoading = true;
  Later(0, Action<>([this] { LoadGuildList(); }));
}
