#pragma once

#include "game/core/singletons.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/ss_gift_info.h"

class Text;

// Home's mail button: says how many mails are unread, opens the mailbox, and gives the player what lay in them.
class MailButtonClick : public SceneSingleton<MailButtonClick> {
  COMPONENT(MailButtonClick, Component)

 public:
  static constexpr Vec3 CoinPosition{0, 250, 0};   // where gifts begin their way, from the middle of the screen
  void OnClickMail();
  void OnReceiveDonate(List<SSGiftInfo> giftInfos);
  void OnMailChange(int count);
  static void TrackResourceEarn(const List<DailyReward::RewardData>& rewards);

 protected:
  void OnCreate() override { OnMailChange(0); }
  void OnEnable() override;

 private:
  void Grant();
  void Restore(bool onlyDailyReward);

  Ref<Node> Notify;
  Ref<Text> countText;
  List<DailyReward::RewardData> _listRandomReward;
};
