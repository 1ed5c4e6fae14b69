/*
 * Turns a purchase record into a backend document, or into text to read. The text leaves out the
 * receipt.
 */
#include "game/analytics/user_iap.h"

namespace Quinberry::Tracking {

ValueMap UserIAP::ToDocument() const {
  Value giftValues;
  // A null list leaves the value unset, while an empty one is written as an empty list.
  if (gifts) {
    ValueList list;
    for (const SSGiftInfo& gift : gifts) list.Add(ValueMap{{"nameGift", gift.nameGift}, {"countGift", gift.countGift}});
    giftValues = list;
  }
  return {{"uid", uid},
          {"transactionId", transactionId},
          {"orderId", orderId},
          {"receipt", receipt},
          {"productId", productId},
          {"platform", platform},
          {"gifts", giftValues},
          {"ttl", ttl}};
}

std::string UserIAP::ToString() const {
  return "uid: " + uid + "\ntransactionId: " + transactionId + "\norderId: " + orderId + "\nproductId: " + productId + "\nplatform: " + platform +
         Format("\ngifts: {0}\nttl: {1}", PrintGifts(gifts), ttl.ToText());
}

std::string UserIAP::PrintGifts(const List<SSGiftInfo>& gifts) {
  if (!gifts || gifts.Empty()) return "No gifts";
  std::string text;
  // Each gift ends with a bar, the last one too: coin:5|gem:2|
  for (const SSGiftInfo& gift : gifts) text += Format("{0}:{1}|", gift.nameGift, gift.countGift);
  return text;
}

}   // namespace Quinberry::Tracking
