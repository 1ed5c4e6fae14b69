/*
 * Declares the pop-up for one team, with its join, leave, edit and kick actions. The clicks come
 * in through the public methods, and the private On... handlers take the answers, each as a fault
 * flag, an error text and a result. The team, the member to kick and the leave-and-join flag are
 * members, so they last from a click to its answer.
 */
#pragma once

#include "engine/ui/controls/button.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/teams/create_view.h"

// Any team: who is in it, and the way in or out.
class SocialPopUpGuildInfor : public SocialPopUp {
  COMPONENT(SocialPopUpGuildInfor, SocialPopUp)

 public:
  // SearchView::OnClick passes this same value to ShowPopUp, so the two must stay equal.
  SocialPopUpType PopUpType() const override { return SocialPopUpType::GuildInfor; }
  void ReceiveData(const Value& data) override;
  void OnEnter() override;
  void OnExit() override;
  void OnClickClose() override;
  void OnKeyBack() override;   // first closes what lies over the team
  virtual float SumScores(bool includeMe) const;
  void UpdateData();

  void OnClickJoin();
  void OnClickLeave();
  void OnClickConfirmLeave();
  void OnClickChangeGuild();
  // Hides the question and changes nothing else: IsLeaveAndJoin keeps its value.
  void OnClickCloseConfirmLeave() { confirmLeavePopUp->SetActive(false); }
  void OnClickCloseChangeGuild() { changeGuildPopUp->SetActive(false); }
  void OnClickCloseEditGuild();
  void OnClickEdit();
  void OnKick(std::string memberId);

 protected:
  void OnEnable() override;

 private:
  void ChangeTeam();
  void Leave(bool andJoin);
  void CloseForms();
  void ShowLoading();
  void End(bool success, bool closes = true);   // of what was waited for
  // Static, so it works on the two nodes it is given; the leave and the change question each have
  // such a pair.
  static void DoAnimPopUp(const Ref<Node>& object, const Ref<Node>& panel);
  void OnLeaveGuild(bool isFaulted, std::string exception, Value result);
  void OnUpdateInfo(bool isFaulted, std::string exception, Value result);
  void OnSendGuildApplication(bool isFaulted, std::string exception, Value result);
  void OnKickGuildMember(bool isFaulted, std::string exception, Value result);

  Ref<Image> guildFlag, imgCurrentGuild, imgNewGuild;
  Ref<Text> nameGuild, desTeam, members, teamScore, weeklyHelps, requiredLevel, txtCurrentName, txtNewName;
  Ref<InfiniteScrollRect> infiniteScroll;
  Ref<Node> btnEdit, btnJoin, btnLeave;
  Ref<Node> confirmLeavePopUp, confirmLeavePanel, changeGuildPopUp, changeGuildPopUpPanel, editGuildPanel;
  Ref<PopupEditGuild> editGuildPopUp;
  Shared<GuildInfoAdvance> Data;
  bool IsLeaveAndJoin = false, IsInit = false;
  std::string kickMemberID;
};
