#pragma once

#include "engine/scene/node.h"
#include "engine/ui/graphics/sprite.h"

struct AdvanceUserInfo;
class Image;

struct SSCountry {
  std::string Code, Name;   // two letters, or "OTH" for other regions
  Shared<Sprite> Flag;
  RECORD(SSCountry)

  static constexpr const char* OTHER = "OTH";
  static bool IsContainsCode(const std::string& code);   // whether players may choose it
  static bool IsContainsName(const std::string& name);
  static std::string GetNameByCode(const std::string& code);            // "Other Regions" for an unknown one
  static std::string GetCodeByName(const std::string& name);            // "OTH"
  static Shared<Sprite> GetFlagSpriteByCode(const std::string& code);   // that of the last country
  static Shared<Sprite> GetFlagSpriteByName(const std::string& name);
};

// An avatar or a frame that a player may choose.
struct SSProfileLocked {
  bool DefaultLocked = false;   // until the player unlocks it
  std::string ToolTipMsg;       // how
  int Level = 0;                // reaching it unlocks for good
  bool IsLocked = false;        // as the editor shows it
  RECORD(SSProfileLocked)
};
struct SSProfileData {
  virtual ~SSProfileData() = default;
  SSProfileLocked Lock;
  std::string Code, Name;
  RECORD(SSProfileData)
};

struct SSAvatar : SSProfileData {
  static constexpr const char *DEFAULT_CODE = "default", *FACEBOOK_CODE = "facebook", *FACEBOOK_LOGIN_CODE = "facebook_login";
  using Callback = Action<Shared<Sprite>>;

  Shared<Sprite> Icon;
  bool IsDefault() const { return Code == DEFAULT_CODE; }
  bool IsFacebook() const { return Code == FACEBOOK_CODE; }              // the player's own picture there
  bool IsFacebookLogin() const { return Code == FACEBOOK_LOGIN_CODE; }   // no choice: what invites to sign in there
  RECORD(SSAvatar)

  static Shared<Sprite> DefaultAvatar();
  static Shared<Sprite> DefaultFacebookAvatar();
  static Shared<Sprite> FacebookLoginAvatar();
  static Shared<Sprite> GetAvatarDefault();   // also when no avatar is called so
  // A player's picture: of a document, of a profile as other records carry it, of a code. Only Facebook's come later than this call.
  static void GetIcon(const AdvanceUserInfo& userInfo, const Callback& callback, int width, int height);
  static void GetIcon(const ValueMap& info, const Callback& callback, int width, int height);
  static void GetIcon(const std::string& avatarCode, const std::string& facebookUserId, const Callback& callback, int width, int height);
  static void GetFacebookIcon(const std::string& facebookUserId, const Callback& callback, int width, int height);
  static void SetFacebookIcon(const std::string& facebookUserId, const Ref<Image>& view);
  static void CleanFacebookIconCache();
};

struct SSFrame : SSProfileData {
  static constexpr const char* DEFAULT_CODE = "default";
  std::string Template;   // the path of what lies over the picture
  bool IsDefault() const { return Code == DEFAULT_CODE; }
  RECORD(SSFrame)

  static Ref<Node> DefaultFrame();
  static Ref<Node> GetTemplate(const std::string& code);   // the default one for an unknown code
};

// A key of a player's public profile, and which records take a copy along.
struct SSProfileField {
  std::string Field;
  bool SyncWithLeaderboard = true, SyncWithGuildMemberInfo = true, SyncWithChatMessage = true;
  RECORD(SSProfileField)
};

// The asset "SocialServices/SSLogin".
struct SSLoginSetting {
  bool ForceSignInProvider = false;                // before a profile can be set up
  int FreeChangeName = 1, ChangeNameFee = 10;      // so many changes of the name cost nothing on a device, later ones coins
  int DisplayNameMin = 3, DisplayNameLimit = 50;   // in UTF-16 units
  int FacebookAvatarCachingCapacity = 30;
  List<SSCountry> Countries;
  List<SSAvatar> Avatars;
  List<SSFrame> Frames;
  List<SSProfileField> CustomProfileFields;
  std::string SelectableAvatarItem, SelectableFrameItem;   // the paths of the editor's rows
  std::string NoInternetMessage = "Oops, no internet connection. Check your connection or try again.";
  RECORD(SSLoginSetting)

  static Shared<SSLoginSetting> I();   // the defaults when the asset is missing
  static bool HasSetting();
  const SSAvatar* FindAvatar(const std::string& code) const;   // or none
  const SSFrame* FindFrame(const std::string& code) const;
  bool IsAvatarLocked(const std::string& avatarCode) const;   // unless the player unlocked it; so is one that there isn't
  bool IsFrameLocked(const std::string& frameCode) const;
  bool IsContainAvatar(const std::string& avatarCode) const { return FindAvatar(avatarCode) != nullptr; }
  bool IsContainFrame(const std::string& frameCode) const { return FindFrame(frameCode) != nullptr; }
};
