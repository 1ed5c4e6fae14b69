#pragma once

#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/widgets/custom_view.h"
#include "game/social/teams/guild_info_advance.h"

class NoticeGuild;
class ItemGuild;

struct ItemGuildData {
  Shared<GuildInfoAdvance> info;
  int maxMember = 50;
  Action<Ref<ItemGuild>> OnClick;
};

// A team in a list.
class ItemGuild : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemGuild, Component)

 public:
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override { UpdateUI(data); }
  virtual void UpdateUI(const Value& data);
  void OnClickView();
  const ItemGuildData& Data() const { return data; }

 private:
  Ref<Text> txtName, txtCountMember;
  Ref<Image> imageBadge;
  ItemGuildData data;
};

// Searches teams by name.
class SearchView : public CustomViewCanvas {
  COMPONENT(SearchView, CustomViewCanvas)

 public:
  void Show() override;
  void Hide() override;
  virtual void ClearAllListGuild();
  virtual bool CheckSearch();   // else it says that more letters are needed
  virtual void Search();
  void ClearTextSearch();

 protected:
  void InitList();
  void AddTeam(const Shared<GuildInfoAdvance>& team);
  void UpdateUIListGuilds(const List<Shared<GuildInfoAdvance>>& teams);   // without the player's own
  void OnClick(Ref<ItemGuild> row);
  virtual void OnFound() {}

  Ref<Node> NoInternetLayer, nothingFound;   // in place of the list
  Ref<InfiniteScrollRect> infiniteScroll;
  Ref<InputField> inputFieldSearch;
  Ref<NoticeGuild> noticeSearch;
  bool ClearOnExit = true, customNotice = false;
  Event<> NoticeAction;

 private:
  bool IsInit = false;
};

// What there is to join: teams with room, the fullest first, page by page, until something is searched for.
class TeamsView : public SearchView {
  COMPONENT(TeamsView, SearchView)

 public:
  void Show() override;
  void Hide() override { CustomViewCanvas::Hide(); }
  void ShowSuggestGuild();
  void LoadGuildList();
  void RefreshUIListGuild(const List<Shared<GuildInfoAdvance>>& page, const Document& last);
  void AskAgain();   // a page has failed
  void StopLoadMore();
  void RefreshPagination();

 protected:
  void OnEnable() override;
  void OnStart() override;
  void OnFound() override { isShowSuggest = false; }

 private:
  void OnChangeValueScrollRect(Vec2 position);
  void OnEndEditSearch(std::string text);
  Document LastData;
  bool isShowSuggest = false, isLoading = false, stopLoadMore = false;
};
