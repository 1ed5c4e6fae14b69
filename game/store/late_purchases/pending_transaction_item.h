#pragma once

#include "engine/scene/component.h"

class Button;
class Text;

namespace VormelLibs {

struct TransactionRecord;

// A row in the list of purchases that came late: what it is, and a button that claims it or how it stands.
class PendingTransactionItem : public Component {
  COMPONENT(PendingTransactionItem, Component)

 public:
  void Setup(const TransactionRecord& record, Action<std::string> onClaim);
  static std::string ExtractNameFromReceipt(const std::string& receipt);   // "" when it tells none

 private:
  Ref<Text> productNameText, statePendingText, stateFailedText;
  Ref<Node> checkedIcon;
  Ref<Button> claimButton;
  std::string transactionId;
};

}   // namespace VormelLibs
