#include "game/social/profiles/profile_screens.h"

#include "game/home/home_bottom_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"

DESCRIBE(MySocialConfirmNote, FIELDS(TextUserName, TextLevel) OPERATIONS(SetBodyText))
DESCRIBE(StateSetProfile)
DESCRIBE(PanelSetUpProfile)
DESCRIBE(SetUpProfileClose, OPERATIONS(OnCloseClicked))

void SetUpProfileClose::OnCloseClicked() {
  if (!SocialAccountData::NeedToSetProfile()) return;
  if (const auto teams = SocialGuildManager::I(); teams && teams->Layer()) teams->Layer()->ShowPanel();
  if (const auto bar = HomeBottomManager::Instance()) bar->BackToDefault();
}

void MySocialConfirmNote::SetBodyText(const std::string& text) {
  const auto lines = Split(text, "\n");
  if (lines.size() != 2) return;
  TextUserName->SetText(lines[0]);
  TextLevel->SetText(lines[1]);
}
