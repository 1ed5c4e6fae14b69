#pragma once

#include "engine/base/base.h"

class ItemDonate;
class ItemGuildLeaderboard;
class ItemMailDonate;
class ItemMember;
class ItemNotification;
class ItemPlayerLeaderboard;
class ItemTeamOffer;
class ItemTheirChat;
class SeasonalTopPLayer;
class SocialPopUpNotice;
class SocialPopUpSetUpProfile;
class SocialPopUpUserProfile;
struct SocialPopupMailContentData;
struct SSGiftInfo;

// What happens on the social screens, for those who don't know them. Rows and popups tell after they have drawn themselves, so that
// the game can restyle them.
struct SocialAdvanceListener {
  struct LogIn {
    inline static Static<Signal<bool, std::string>> OnUpdateProviderName;   // whether it was stored, and the name
  };
  struct Leaderboard {
    inline static Static<Signal<std::string, int>> OnGetRank;   // the board's id, and the player's rank from 1
    inline static Static<Signal<>> OnClearLastPush;             // another account plays now: what was last pushed no longer counts
    inline static Static<Signal<Ref<ItemPlayerLeaderboard>>> UpdateUIPlayer;
    inline static Static<Signal<Ref<ItemGuildLeaderboard>>> UpdateUIGuild;
    inline static Static<Signal<Ref<SeasonalTopPLayer>>> UpdateUITopSeasonal;
  };
  struct Guild {
    inline static Static<Signal<int>> OnGetNewMessage;   // so many new ones in the team's chat
    inline static Static<Signal<>> OnOpen;               // the page of teams is asked for
    inline static Static<Signal<>> OnTriggerHelp;
    inline static Static<Signal<int>> OnReceiveHelp;                      // so many mails with a donation were collected
    inline static Static<Signal<std::string, bool>> OnReceiveTeamOffer;   // its name, and whether it worked
    inline static Static<Signal<Ref<ItemMember>>> UpdateUIMember;
    inline static Static<Signal<Ref<ItemTheirChat>>> UpdateUIChat;
    inline static Static<Signal<Ref<ItemDonate>>> UpdateUIDonate;
    inline static Static<Signal<Ref<ItemTeamOffer>>> UpdateUITeamOffer;
    inline static Static<Signal<Ref<ItemNotification>>> UpdateUINotiy;
    inline static Static<Signal<Ref<ItemDonate>, bool>> OnDonate;   // whether it worked
  };
  struct Mail {
    inline static Static<Signal<int>> OnGetMailCount;
    inline static Static<Signal<List<SSGiftInfo>>> OnReceiveMail;   // what it held
    inline static Static<Signal<Ref<ItemMailDonate>>> OnUpdateUIItemMail;
    inline static Static<Signal<Shared<SocialPopupMailContentData>>> OnOpenMailPopUp;
  };
  struct Profile {
    inline static Static<Signal<>> OnOpenMyProfile;
    inline static Static<Signal<>> OnRefused;   // nobody plays with others before he has a name: home shows again
    inline static Static<Signal<Ref<SocialPopUpUserProfile>>> OnUpdateUIProfile;
    inline static Static<Signal<Ref<SocialPopUpSetUpProfile>>> OnUpdateUISetUpProfile;
  };
  struct PopUp {
    inline static Static<Signal<Ref<SocialPopUpNotice>>> OnUpdateUINotice;
  };
};
