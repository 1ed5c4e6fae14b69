/*
 * Runs the bar of tabs at the bottom of home and slides the pages behind them. A choice passes
 * through OnClickBottomButton, which marks the tab, moves the pages and then lets the tab act.
 * _currentID tells which tab was chosen last, while currentItem and nextItem tell UpdateLayer
 * where a slide starts and ends. The pages lie side by side in the order of the tabs' IDs, and
 * both the slides and the correction after a change of width rely on that.
 */
#include "game/home/home_bottom_manager.h"

#include "engine/scene/follow.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/adaptation/safe_area_panel.h"
#include "game/app/notices/notification_manager.h"
#include "game/app/themes/theme_manager.h"
#include "game/core/helpers/extension_methods.h"
#include "game/home/home_bottom_button.h"
#include "game/home/state_home.h"
#include "game/social/chat/chat_controller.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/social_account_data.h"

DESCRIBE(HomeBottomManager, FIELDS(mainPanel, selectedPanel, playBtn, uiEffects, safeAreaPanel, homeButtons, defaultItem, leaderboardItem)
                                OPERATIONS(OnClickBottomButton, CheckAndTrackClickLeaderboard, CheckAndTrackClickGuild) INTERFACE)

void HomeBottomManager::OnCreate() {
  if (!*instance) instance = Ref<HomeBottomManager>(this);
  // The ID must equal the index, because UpdateLayer uses IDs to walk through the list.
  for (size_t i = 0; i < homeButtons.size(); i++) homeButtons[i]->ID = static_cast<int>(i);
  ThemeManager::OnThemeChanged->Add(this, &HomeBottomManager::OnThemeChanged);
  SocialAdvanceListener::Guild::OnOpen->Add(this, &HomeBottomManager::OpenGuild);
  SocialAdvanceListener::Profile::OnRefused->Add(this, &HomeBottomManager::BackToDefault);
}
void HomeBottomManager::OnEnable() {
  Follow(SocialAdvanceListener::Guild::OnGetNewMessage, this, &HomeBottomManager::OnGetNewMessage);
  Follow(SocialAdvanceListener::Guild::OnReceiveTeamOffer, this, &HomeBottomManager::OnReceiveTeamOffer);
  if (const auto chat = ChatController::I()) chat->TellUnseen();   // teammates write during levels, too
}

void HomeBottomManager::OnStart() {
  for (const auto& tab : homeButtons) tab->SetActiveLayer(tab == defaultItem);
  tween::Call(0.1f, [this] { PlaceAll(); }).Target(this);   // the safe area has been taken by then
}

void HomeBottomManager::PlaceAll() {
  const float offset = safeAreaPanel->GetBottomOffset();
  // The bar grows by the unsafe strip below it: an offset of 34 makes it 194 high.
  mainPanel->SetSize({mainPanel->Size().x, offset + 160});
  // A quarter of the bar for each tab, so the marker fits a bar of four.
  _selectedPanelWidth = mainPanel->Size().x * 0.25f;
  selectedPanel->SetSize({_selectedPanelWidth, selectedPanel->Size().y});
  if (playBtn) playBtn->SetAnchoredPosition({0, offset + 280});
  for (const auto& tab : homeButtons) {
    tab->InitUI();
    tab->button->onClick.Add([this, id = tab->ID] { OnClickBottomButton(id); });
  }
  // Only the look of the bar is set here. The default tab's ActionSelect doesn't run.
  UpdateUIButton(defaultItem->ID);
}

// ---------------------------------------------------------------- choosing

void HomeBottomManager::OnClickBottomButton(int id) {
  // A tap on the tab that is already chosen ends here, so its slide and its action don't run
  // again.
  if (id == _currentID || id < 0 || id >= static_cast<int>(homeButtons.size())) return;
  // Once the player has picked a tab, home's check for popups that open by themselves is switched
  // off.
  StateHome::ShouldCheckAutoShow = false;
  _currentID = id;
  UpdateUIButton(id);
  nextItem = homeButtons[static_cast<size_t>(id)];
  UpdateLayer();
  nextItem->ActionSelect();
}

// Takes the same path as a tap, so the default tab's ActionSelect runs too, and nothing happens if
// it is already chosen.
void HomeBottomManager::BackToDefault() { OnClickBottomButton(defaultItem->ID); }
void HomeBottomManager::OpenLeaderboard() {
  if (leaderboardItem) OnClickBottomButton(leaderboardItem->ID);
}
bool HomeBottomManager::IsShowLeaderboard() const { return leaderboardItem && _currentID == leaderboardItem->ID; }

// Moves the pages only. The highlight, _currentID and ActionSelect are left alone.
void HomeBottomManager::SetCurrentItem(Ref<HomeBottomButton> item) {
  nextItem = std::move(item);
  UpdateLayer();
}

void HomeBottomManager::UpdateUIButton(int id) {
  for (const auto& tab : homeButtons) tab->OnDoSelect(tab->ID == id);
  // On a bar 1080 wide the marker is 270 wide, and the tab with ID 1 puts it at 540.
  tween::MoveAnchoredAlong(selectedPanel, tween::Axis::X, _selectedPanelWidth * static_cast<float>(id + 1), 0.2f);
}

static void PlacePage(const Ref<Node>& page, float place) {
  // A slide still running would go on moving the page away from its new place.
  tween::Of(page).Kill();
  // Opposite values on both sides shift the page without changing its width.
  ExtensionMethods::SetLeft(page, place);
  ExtensionMethods::SetRight(page, -place);
}

// All pages from the old one to the new one pass by, side by side.
void HomeBottomManager::UpdateLayer() {
  // A missing item counts as the tab with ID 0.
  const int from = currentItem ? currentItem->ID : 0, to = nextItem ? nextItem->ID : 0;
  currentItem = nextItem;
  isRight = from < to;
  const float width = safeAreaPanel->GetNode()->Size().x;
  const int step = isRight ? 1 : -1, count = std::abs(to - from) + 1;
  for (int i = 0; i < count; i++) {
    const auto& tab = homeButtons[static_cast<size_t>(from + step * i)];
    tab->SetActiveLayer(true);
    if (!tab->layerView) continue;
    const Ref<Node> page = tab->layerView->GetNode();
    // From tab 0 to tab 2 at a width of 1000, the pages start at 0, 1000 and 2000. Each then moves
    // by -2000, so they end at -2000, -1000 and 0. To the left the signs are reversed.
    PlacePage(page, width * static_cast<float>(i * step));
    // With the same tab at both ends the count is 1, and the page is simply put at 0 without a
    // slide.
    if (count > 1) tween::MoveAnchoredAlong(page, tween::Axis::X, page->AnchoredPosition().x - width * static_cast<float>((count - 1) * step), 0.5f);
  }
}

// Pages left behind wait beside the one that shows, also when the window has become wider.
void HomeBottomManager::OnUpdate() {
  const float width = safeAreaPanel->GetNode()->Size().x;
  // The new width is stored in every frame, so the pages are placed again only in a frame where it
  // differs from the last one.
  if (std::exchange(pageWidth, width) == width || !currentItem) return;
  // With tab 1 current and a width of 1000, tab 0 goes to -1000 and tab 2 to 1000, the places
  // where slides end. A slide under way is cut short.
  for (const auto& tab : homeButtons)
    if (tab->layerView) PlacePage(tab->layerView->GetNode(), width * static_cast<float>(tab->ID - currentItem->ID));
}

// ---------------------------------------------------------------- what it hears

void HomeBottomManager::OnGetNewMessage(int amount) {
  const auto notices = NotificationManager::I();
  // No dot appears while the team page is open, as the player sees the messages there.
  if (amount > 0 && !IsShowGuild() && notices) notices->SetNotification(NotificationType::GuildNew, true);
}

void HomeBottomManager::OnThemeChanged(bool isDark) {
  for (const auto& graphic : uiEffects) graphic->SetGrey(isDark ? 0.75f : 0);
}

void HomeBottomManager::CheckAndTrackClickLeaderboard() {
  // Counted only if the leaderboards are unlocked and the player still has to set up a profile.
  if (StateHome::IsUnlockLb() && SocialAccountData::NeedToSetProfile()) GameEventLog::TrackOpenSetupProfileInLeaderboard();
}
void HomeBottomManager::CheckAndTrackClickGuild() {
  if (StateHome::IsUnlockGuild() && SocialAccountData::NeedToSetProfile()) GameEventLog::TrackOpenSetupProfileInGuild();
}
