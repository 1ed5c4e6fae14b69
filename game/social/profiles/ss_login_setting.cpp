/*
 * Gives access to the login settings and answers questions about their countries, avatars and
 * frames. The static lookups of countries and frames start from I(), which falls back to default
 * settings, so they don't check for null. A search is a linear scan whose result points into the
 * settings' own lists and is good only while that settings object lives. Unknown codes have fixed
 * outcomes: an avatar or frame counts as locked, a country becomes "OTH", a flag is the last one
 * listed, and a template is that of the default frame.
 */
#include "game/social/profiles/ss_login_setting.h"

#include "engine/scene/assets.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/ss_setting.h"

DESCRIBE(SSCountry, FIELDS(Code, Name, Flag))
DESCRIBE(SSProfileLocked, FIELDS(DefaultLocked, ToolTipMsg, Level))
DESCRIBE(SSProfileData, FIELDS(Lock, Code, Name))
DESCRIBE(SSAvatar, FIELDS(Lock, Code, Name, Icon))
DESCRIBE(SSFrame, FIELDS(Lock, Code, Name, Template))
DESCRIBE(SSProfileField, FIELDS(Field, SyncWithLeaderboard, SyncWithGuildMemberInfo, SyncWithChatMessage))
DESCRIBE(SSLoginSetting, FIELDS(ForceSignInProvider, FreeChangeName, ChangeNameFee, DisplayNameMin, DisplayNameLimit, FacebookAvatarCachingCapacity,
                                Countries, Avatars, Frames, CustomProfileFields, SelectableAvatarItem, SelectableFrameItem, NoInternetMessage))

Shared<SSLoginSetting> SSLoginSetting::I() {
  // The fallback is a new object at each call, so changes made to it are not seen by the next
  // caller.
  const auto all = SSSetting::I();
  return all && all->LoginSetting ? all->LoginSetting : New<SSLoginSetting>();
}
bool SSLoginSetting::HasSetting() {
  // Looks for the file itself, because I() gives a usable object whether or not the asset is
  // there.
  return Assets::FindFile(std::string(EditorConstant::SS_SCRIPTABLE_FOLDER) + "/" + EditorConstant::SS_SCRIPTABLE_LOGIN, {".xml"}).has_value();
}

// The first entry that has it.
template <class T, class Base>
static const T* First(const List<T>& all, std::string Base::*field, const std::string& wanted) {
  for (const T& entry : all.All())
    if (entry.*field == wanted) return &entry;
  return nullptr;
}

const SSAvatar* SSLoginSetting::FindAvatar(const std::string& code) const { return First(Avatars, &SSAvatar::Code, code); }
const SSFrame* SSLoginSetting::FindFrame(const std::string& code) const { return First(Frames, &SSFrame::Code, code); }
bool SSLoginSetting::IsAvatarLocked(const std::string& avatarCode) const {
  const SSAvatar* avatar = FindAvatar(avatarCode);
  return !avatar || avatar->Lock.DefaultLocked;
}
bool SSLoginSetting::IsFrameLocked(const std::string& frameCode) const {
  const SSFrame* frame = FindFrame(frameCode);
  return !frame || frame->Lock.DefaultLocked;
}

// ---------------------------------------------------------------- countries

static const SSCountry* Country(std::string SSCountry::*field, const std::string& wanted) {
  const auto settings = SSLoginSetting::I();
  static Static<Shared<SSLoginSetting>> held;   // what is found points into it
  // A country found earlier may go with the settings replaced here, so use a result before asking
  // for the next. If nothing held the settings, the returned pointer could outlive them.
  held = settings;
  return First(settings->Countries, field, wanted);
}
static Shared<Sprite> FlagOf(const SSCountry* country) {
  const auto settings = SSLoginSetting::I();
  // A known country without a flag is treated like an unknown one. With the list "US", "FR",
  // "OTH", the code "XX" gets the flag of "OTH".
  if (country && country->Flag) return country->Flag;
  return settings->Countries.Empty() ? nullptr : settings->Countries.Last().Flag;
}

bool SSCountry::IsContainsCode(const std::string& code) { return Country(&SSCountry::Code, code) != nullptr; }
bool SSCountry::IsContainsName(const std::string& name) { return Country(&SSCountry::Name, name) != nullptr; }
std::string SSCountry::GetNameByCode(const std::string& code) {
  const SSCountry* country = Country(&SSCountry::Code, code);
  return country ? country->Name : "Other Regions";
}
std::string SSCountry::GetCodeByName(const std::string& name) {
  const SSCountry* country = Country(&SSCountry::Name, name);
  return country ? country->Code : OTHER;
}
Shared<Sprite> SSCountry::GetFlagSpriteByCode(const std::string& code) { return FlagOf(Country(&SSCountry::Code, code)); }
Shared<Sprite> SSCountry::GetFlagSpriteByName(const std::string& name) { return FlagOf(Country(&SSCountry::Name, name)); }

// ---------------------------------------------------------------- frames

Ref<Node> SSFrame::DefaultFrame() {
  const SSFrame* frame = SSLoginSetting::I()->FindFrame(DEFAULT_CODE);
  // Null when the settings have no frame called "default", so callers of GetTemplate can get null
  // too.
  return frame ? Assets::Load<Node>(frame->Template) : nullptr;
}
Ref<Node> SSFrame::GetTemplate(const std::string& code) {
  // Kept in a local because the list and the entry found below belong to it.
  const auto settings = SSLoginSetting::I();
  const auto& all = settings->Frames.All();   // of two with one code the later one counts
  const auto found = std::find_if(all.rbegin(), all.rend(), [&](const SSFrame& frame) { return frame.Code == code; });
  // An empty code means the default frame, even if an entry with an empty code exists.
  return found == all.rend() || code.empty() ? DefaultFrame() : Assets::Load<Node>(found->Template);
}
