#pragma once

#include "engine/scene/component.h"

class Button;
class Text;

namespace VormelLibs {

class PendingTransactionItem;

// The button at home that leads to purchases that came late, with their number. It leaves its layout when there are none.
class IAPPendingUI : public Component {
  COMPONENT(IAPPendingUI, Component)

 public:
  static Ref<IAPPendingUI> Instance() { return instance; }   // none before home was there

  void RefreshCount();
  void OnMainButtonClicked();          // makes the list anew and opens it
  void OnMainButtonClickedHandler();   // the player's tap
  void OnClaimClicked(std::string transactionId);

 protected:
  void OnStart() override;
  void OnEnable() override;

 private:
  void RefreshOnHistoryChanged() { RefreshCount(); }

  inline static Static<Ref<IAPPendingUI>> instance;

  Ref<Button> mainButton;
  Ref<Text> countText;
  Ref<Node> popupPanel, contentContainer, layoutGroup;
  Ref<PendingTransactionItem> pendingItemTemplate;
  int package_count = 0;
};

}   // namespace VormelLibs
