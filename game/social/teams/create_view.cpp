/*
 * Runs the form that creates a team, the popup that edits one, and the list from which a badge is
 * picked. PopupEditGuild builds on CreateView: it shares the fields, arrows and gold check, but
 * fills them from Data and sends its change through GuildManager. Showing a form resets it, and
 * name and gold are checked only when the player confirms. A chosen badge goes from the row's
 * button to the list popup, through actionYes to the form, which holds its id until the team is
 * sent.
 */
#include "game/social/teams/create_view.h"

#include "engine/time/animator.h"
#include "game/online/i_social_services_constant.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(CreateView, FIELDS(background, textFieldName, textFieldDescription, textFieldLevelRequire, imageBadge, textPriceCreate, NoInternetLayer,
                            noticeName, noticeGold, createBtn, leftBtn, rightBtn, selectBadgeBtn))
DESCRIBE(PopupEditGuild, FIELDS(updateBtn, txtName))
DESCRIBE(ItemBadge, FIELDS(badgeButton, badgeIcon) INTERFACE)
DESCRIBE(SocialPopUpSelectBadge, FIELDS(infiniteScroll))

static Ref<ISocialServicesConstant> Game() { return *ISocialServicesData::Delegate; }
static int UserLevel() { return Game() ? Game()->UserLevel() : 1; }

// ---------------------------------------------------------------- the form

void CreateView::OnStart() {
  CustomViewCanvas::OnStart();
  const auto on = [this](const Ref<Button>& button, void (CreateView::*call)()) {
    if (button) button->onClick.Add(this, call);
  };
  on(createBtn, &CreateView::OnClickButtonCreate);
  on(leftBtn, &CreateView::OnClickLeftArrow);
  on(rightBtn, &CreateView::OnClickRightArrow);
  on(selectBadgeBtn, &CreateView::OpenPopupBrowse);
  textFieldLevelRequire->onEndEdit.Add(this, &CreateView::CheckEndEditLevelRequire);
  // A form without a name field ends here, so wiring that doesn't concern the name belongs above.
  if (!textFieldName) return;
  textFieldName->onEndEdit.Add(this, &CreateView::OnEndEditName);
  textFieldName->SetCharacterLimit(SSGuildSetting::I()->GuildNameLimit);
}

void CreateView::SetBadge(const std::string& id, const Shared<Sprite>& icon) {
  // The id is taken even without an icon; the picture then stays as it was.
  badgeId = id;
  if (icon) imageBadge->SetSprite(icon);
}
void CreateView::ShowLevel(int level) {
  levelRequire = level;
  textFieldLevelRequire->SetText(ToText(level));
}

void CreateView::Show() {
  CustomViewCanvas::Show();
  if (const auto opening = TryGet<Animator>()) opening->Rebind();
  const auto settings = SSGuildSetting::I();
  // The first badge is preselected, so a player who never opens the list still sends one.
  if (!settings->Badges.Empty()) SetBadge(settings->Badges[0].Id, settings->Badges[0].Icon);
  PriceCreate = settings->PriceCreateGuild;
  textPriceCreate->SetText(PriceCreate);
  ShowLevel(settings->LevelToShowGuild);
  if (textFieldName) textFieldName->SetText("");
  textFieldDescription->SetText("");
}

void CreateView::OnEndEditName(std::string text) {
  // The trimmed name goes back into the field, so the player sees what will be sent.
  guildName = Trim(text);
  textFieldName->SetTextQuietly(guildName);
}
bool CreateView::CheckName() {
  // Read from the field again, since guildName is otherwise only as fresh as the last end of
  // editing.
  guildName = Trim(textFieldName->GetText());
  // Counts code points, not bytes: "Éire" takes 5 bytes in UTF-8 but counts as 4 and is just long
  // enough.
  const int length = static_cast<int>(CodePoints(guildName).size());
  if (length >= 4 && length <= SSGuildSetting::I()->GuildNameLimit) return true;
  noticeName->Show(2, 1);
  return false;
}
bool CreateView::CheckGold() {
  // Only compares and takes nothing. Without the game's delegate the gold counts as too little.
  if (Game() && Game()->UserGold() >= PriceCreate) return true;
  noticeGold->Show(2, 1);
  return false;
}

void CreateView::OnClickLeftArrow() {
  // The text in the field counts; levelRequire steps in only when that is no number.
  // PopupEditGuild::Show relies on this, as it sets just the text.
  const int level = ParseInt(textFieldLevelRequire->GetText()).value_or(levelRequire);
  if (SSGuildSetting::I()->LevelToShowGuild < level) ShowLevel(level - 1);
}
void CreateView::OnClickRightArrow() {
  const int level = ParseInt(textFieldLevelRequire->GetText()).value_or(levelRequire);
  // Stops at the lower of the two limits: with a maximum of 100 and a player at level 30, the
  // arrow does nothing from 30 on.
  if (level < SSGuildSetting::I()->MaxLevelRequired && level < UserLevel()) ShowLevel(level + 1);
}
void CreateView::CheckEndEditLevelRequire(std::string text) {
  const auto settings = SSGuildSetting::I();
  const int level = ParseInt(text).value_or(settings->LevelToShowGuild);
  // The minimum is applied last and wins. With a minimum of 21, a maximum of 100 and a player at
  // level 15, typing 50 gives 15 first and then 21.
  ShowLevel(std::max(std::min({level, settings->MaxLevelRequired, UserLevel()}), settings->LevelToShowGuild));
}

void CreateView::OnClickButtonCreate() {
  // The gold is looked at only once the name is good, so one notice shows at a time.
  if (!CheckName() || !CheckGold()) return;
  // Set either way, so that a later try with a connection takes the layer off again.
  NoInternetLayer->SetActive(!Device::IsConnected());
  const auto teams = SocialGuildManager::I();
  if (!Device::IsConnected() || !teams) return;
  teams->CreateGuild({.name = guildName,
                      .description = textFieldDescription->GetText(),
                      .levelRequire = textFieldLevelRequire->GetText(),
                      .badgeId = badgeId,
                      .country = SocialAccountData::UserCountry()});
}

void CreateView::SetBackground(bool active) {
  if (background) background->SetEnabled(active);
}
void CreateView::OpenPopupBrowse() {
  const auto popups = *SocialPopUpManager::Instance;
  // Has to come before the background goes off, as without a popup nothing would turn it on again.
  if (!popups) return;
  SetBackground(false);
  // Both the choice and the other action restore the background.
  popups->ShowPopUp(SocialPopUpType::SelectBadge, nullptr, Action<Value>([this](Value chosen) {
                                                             const SSBadge badge = chosen.Get<SSBadge>();
                                                             SetBadge(badge.Id, badge.Icon);
                                                             SetBackground(true);
                                                           }).With(this),
                    Action<>([this] { SetBackground(true); }).With(this));
}

void PopupEditGuild::OnStart() {
  CreateView::OnStart();
  updateBtn->onClick.Add(this, &PopupEditGuild::OnEditMyTeam);
}
void PopupEditGuild::Show() {
  // Must run first: it fills in the values for a new team, which the lines below replace with
  // those of Data.
  CreateView::Show();
  const auto settings = SSGuildSetting::I();
  SetBadge(Data->badgeId, settings->GetBadgeByID(Data->badgeId, false));
  textFieldDescription->SetText(Data->description);
  textFieldLevelRequire->SetText(Data->levelRequire);
  txtName->SetText(Data->name);
  // CheckGold compares with this, so the price of an edit has to replace that of a new team.
  PriceCreate = settings->PriceEditGuild;
  textPriceCreate->SetText(PriceCreate);
}
void PopupEditGuild::OnEditMyTeam() {
  const auto& teams = *GuildManager::instance;
  if (!CheckGold() || !teams) return;
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowLoading("Loading...", 35);
  // The name isn't among the changes; this popup only shows it.
  teams->UpdateInfo({{"badgeId", badgeId}, {"description", textFieldDescription->GetText()}, {"levelRequire", textFieldLevelRequire->GetText()}});
  Hide();
}

// ---------------------------------------------------------------- badges

void ItemBadge::OnStart() {
  badgeButton->onClick.Add(Action<>([this] {
                             // Reads itemBadgeData at the click, so a row that was given other
                             // data since reports its present badge.
                             if (itemBadgeData.OnClickBadge) itemBadgeData.OnClickBadge(itemBadgeData.BadgeData);
                           }).With(this));
}
void ItemBadge::UpdateItemData(const Value& data) {
  itemBadgeData = data.Get<ItemBadgeData>();
  if (itemBadgeData.BadgeData.Icon) badgeIcon->SetSprite(itemBadgeData.BadgeData.Icon);
}

void SocialPopUpSelectBadge::Init() {
  const auto settings = SSGuildSetting::I();
  infiniteScroll->Init({settings->GetItemTemplate(GuildItemType::Badge)});
  // The rows share one handler; each passes its own badge to it.
  for (const SSBadge& badge : settings->Badges)
    infiniteScroll->AddItemData(ItemBadgeData{badge, Action<SSBadge>(this, &SocialPopUpSelectBadge::OnClickBadge)});
}
void SocialPopUpSelectBadge::OnEnter() {
  SocialPopUp::OnEnter();
  infiniteScroll->DOVerticalNormalized(1, 0);
  infiniteScroll->PopUpViews();
}
void SocialPopUpSelectBadge::OnClickBadge(SSBadge badge) {
  // The form unpacks this value as an SSBadge, so the type passed here and the one read in
  // OpenPopupBrowse must stay the same.
  if (actionYes) actionYes(badge);
  if (const auto popups = *SocialPopUpManager::Instance) popups->HidePopUp(PopUpType());
}
