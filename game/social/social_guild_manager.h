#pragma once

#include "engine/base/base.h"

class SocialPopUpNotice;

// The team screens. There are none yet.
class SocialGuildManager {
 public:
  static void ShowGuild() {}
};

// What happens on the social screens, for those who don't know them.
struct SocialAdvanceListener {
  struct LogIn {
    inline static Static<Signal<bool, std::string>> OnUpdateProviderName;   // whether it was stored, and the name
  };
  struct PopUp {
    inline static Static<Signal<Ref<SocialPopUpNotice>>> OnUpdateUINotice;   // it has its text, and may be restyled
  };
  struct Leaderboard {
    inline static Static<Signal<>> OnClearLastPush;   // another account plays now: what was last pushed no longer counts
  };
  struct Guild {
    inline static Static<Signal<int>> OnGetNewMessage;                  // so many new ones in the team's chat
    inline static Static<Signal<std::string, bool>> OnReceiveTeamOffer;   // its name, and whether it worked
  };
};
