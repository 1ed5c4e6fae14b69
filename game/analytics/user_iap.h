#pragma once

#include "engine/base/base.h"
#include "game/player/rewards/ss_gift_info.h"

namespace Quinberry::Tracking {

// The record of one purchase, a document of the backend.
struct UserIAP {
  std::string uid, transactionId, orderId, productId, platform;
  std::string receipt;   // stays empty
  List<SSGiftInfo> gifts = nullptr;
  DateTime ttl;   // when the backend may forget it, universal

  ValueMap ToDocument() const;
  std::string ToString() const;
  static std::string PrintGifts(const List<SSGiftInfo>& gifts);
};

}   // namespace Quinberry::Tracking
