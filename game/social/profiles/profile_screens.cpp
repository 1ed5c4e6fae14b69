/*
 * Splits a popup's note into name and level, and handles closing the profile setup. Closing acts
 * only while a name or country is missing: it shows the team layer's panel, if there is one, then
 * raises OnRefused.
 */
#include "game/social/profiles/profile_screens.h"

#include "game/social/kit/social_advance_listener.h"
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
  SocialAdvanceListener::Profile::OnRefused->Raise();
}

void MySocialConfirmNote::SetBodyText(const std::string& text) {
  const auto lines = Split(text, "\n");
  // "Fox\n12" fills both texts; a name with its own line break would make three lines.
  if (lines.size() != 2) return;
  TextUserName->SetText(lines[0]);
  TextLevel->SetText(lines[1]);
}
