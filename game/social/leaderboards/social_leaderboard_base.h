#pragma once

#include "game/core/singletons.h"

// For boards that a game draws by itself: every step does nothing until it is overridden.
class SocialLeaderboardBase : public Component {
  COMPONENT(SocialLeaderboardBase, Component)

 public:
  virtual void OnShow(bool /*pushScore*/) {}
  virtual void OnHide(bool /*hideAll*/) {}
  virtual void OnLoggedIn(bool /*success*/) {}
  virtual void OnUpdatedProfile(bool /*success*/) {}
  virtual int ScoreToPush() { return 0; }
  virtual void PushScore(bool /*forcePush*/, const Action<bool>& /*callback*/) {}
  virtual void AfterPushSuccess(int /*currentScore*/) {}
  virtual bool CanPush(int /*currentScore*/, bool /*forcePush*/) { return true; }
  virtual bool CanGetGuildAroundRank(bool /*isFilter*/) { return true; }
  virtual void OnClickLbButton(bool /*isFilter*/) {}
  virtual void ClearCache() {}
  virtual void AfterLeaveGuild() {}
  virtual void RefreshLeaderboardLayer() {}
  virtual void RefreshItem() {}
  int GetLastPush() const;
  virtual void SetLastPush(int value);   // under the same key as the other boards

 protected:
  std::string leaderboardID;
  ValueMap pushingData;
};
