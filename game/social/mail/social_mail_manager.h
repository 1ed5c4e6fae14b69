#pragma once

#include "game/core/singletons.h"
#include "game/social/mail/mail_message.h"

class SocialMailLayer;

// The mailbox: knows how many mails are unread, brings them page by page, and claims them. A mail is gone from the cloud before its gifts are
// told, so that nobody gets them twice.
class SocialMailManager : public Component {
  COMPONENT(SocialMailManager, Component)

 public:
  inline static Static<Ref<SocialMailManager>> Instance;
  static constexpr const char* IS_READ_FIELD = "info.isRead";

  void ShowMail();
  void HideMail();
  void GetMailCount();
  virtual void ClaimMail(const Shared<MailMessageAdvance>& mail, Action<bool> callback, bool isDelete);
  void SendMailKickMember(const std::string& memberId, const std::string& guildName);
  void ClaimDonateLive(const Action<bool>& callback);
  void GetDonateLive(const Action<bool, int64_t>& callback);
  void UpdateInfoToOldMail(const Shared<MailMessageAdvance>& mail, bool isRead = false);   // gives one of the old format its texts

  static List<SSGiftInfo> MergeGifts(const std::vector<List<SSGiftInfo>>& all);
  static std::string CalculateTimeToDisplay(DateTime EndTime, const std::string& prefixExpireIn, const std::string& expireTime);

  const Ref<SocialMailLayer>& Layer() const { return MailLayer; }

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  void OnDisable() override;
  virtual void OnReloadedMails(bool failed, std::string why, ValueMap parameters, Value documents);
  virtual void OnFetchedMails(bool failed, std::string why, ValueMap parameters, Value documents);

 private:
  Routine PlayFetchMail(int count);
  void FetchFirstPage();
  void TellCount(int unread);
  void OnLoggedIn(bool success);
  void OnDeletedAccount(bool success);
  void OnGetMailCount(bool failed, std::string why, ValueMap parameters, Value counts);
  void OnFetchedAll(bool failed, std::string why, ValueMap parameters, Value documents);
  void CollectNext(std::vector<Shared<MailMessageAdvance>> mails, int donations);
  static void Announce(const std::vector<Shared<MailMessageAdvance>>& mails);
  Shared<MailMessageAdvance> Read(const Document& document);

  Ref<SocialMailLayer> MailLayer;
  bool _isFetching = false;
  int64_t _lastMailCountTimestamp = 0;
};
