/*
 * Declares the form that makes a team, a variant of it that edits the own team, and the popup in
 * which a badge is picked. The form keeps the price, the required level, the badge and the name as
 * plain fields beside its controls, and the edit form inherits them and replaces the steps that
 * differ. The popup's cells get each badge together with the action to run on a tap.
 */
#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "game/social/kit/lists/grid_view_scroll_rect.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/widgets/custom_view.h"
#include "game/social/teams/guild_info_advance.h"
#include "game/social/teams/ss_guild_setting.h"

// A declaration is enough for the Ref fields below; code that calls into the notices needs their
// full type.
class NoticeGuild;

// The form that makes a team.
class CreateView : public CustomViewCanvas {
  COMPONENT(CreateView, CustomViewCanvas)

 public:
  void Show() override;
  virtual void OpenPopupBrowse();   // the badges
  virtual bool CheckGold();
  virtual bool CheckName();
  virtual void OnClickButtonCreate();
  void OnClickLeftArrow();
  void OnClickRightArrow();
  void CheckEndEditLevelRequire(std::string text);
  void OnEndEditName(std::string text);

 protected:
  void OnStart() override;
  void SetBadge(const std::string& id, const Shared<Sprite>& icon);
  void ShowLevel(int level);
  void SetBackground(bool active);

  Ref<Image> background, imageBadge;
  Ref<InputField> textFieldName, textFieldDescription, textFieldLevelRequire;
  Ref<Text> textPriceCreate;
  Ref<Node> NoInternetLayer;
  Ref<NoticeGuild> noticeName, noticeGold;
  Ref<Button> createBtn, leftBtn, rightBtn, selectBadgeBtn;
  int levelRequire = 0, PriceCreate = 0;
  std::string badgeId, guildName;
};

// The same for the own team, whose name stays.
class PopupEditGuild : public CreateView {
  COMPONENT(PopupEditGuild, CreateView)

 public:
  // Only stores the team and draws nothing. The record is shared with the caller, not copied, so a
  // change made to it elsewhere is seen here too.
  void SetData(const Shared<GuildInfoAdvance>& team) { Data = team; }
  void Show() override;
  virtual void OnEditMyTeam();

 protected:
  void OnStart() override;

 private:
  Ref<Button> updateBtn;
  Ref<Text> txtName;
  Shared<GuildInfoAdvance> Data;
};

// One cell's content. The action travels with the badge, so a cell can report a tap without a
// pointer back to its popup.
struct ItemBadgeData {
  SSBadge BadgeData;
  Action<SSBadge> OnClickBadge;
};

class ItemBadge : public Component, public IInfiniteScrollItem {
  COMPONENT(ItemBadge, Component)

 public:
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override;

 protected:
  void OnStart() override;

 private:
  Ref<Button> badgeButton;
  Ref<Image> badgeIcon;
  ItemBadgeData itemBadgeData;
};

// All badges: a tap takes one.
class SocialPopUpSelectBadge : public SocialPopUp {
  COMPONENT(SocialPopUpSelectBadge, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::SelectBadge; }
  void Init() override;
  void OnEnter() override;
  void OnClickBadge(SSBadge badge);

 private:
  Ref<GridViewScrollRect> infiniteScroll;
};
