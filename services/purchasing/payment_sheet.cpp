/*
 * Shows a product's title and price and the game's name on a sheet over the game. The pressed
 * button comes back later through `answer`, as a Payment, since the function returns while the
 * sheet is still open.
 */
#include "services/purchasing/payment_sheet.h"

#include "engine/device/device.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "services/screens/system_sheet.h"

void AskForPayment(const PurchasedProduct& product, std::function<void(Payment)> answer) {
  const Ref<Node> sheet = OpenOverGame("System/PaymentSheet", "Sheet/Cancel");
  sheet->SetName("PaymentSheet");
  const auto write = [&](const char* path, const std::string& text) { sheet->Find(path)->Get<Text>()->SetText(text); };
  write("Sheet/Product", product.metadata.localizedTitle);
  write("Sheet/App", Device::Facts().productName);
  write("Sheet/Price", product.metadata.localizedPriceString);
  write("Sheet/Pay/Text", "Pay " + product.metadata.localizedPriceString);
  for (const auto& [button, payment] : {std::pair("Pay", Payment::Now), std::pair("Later", Payment::Later), std::pair("Cancel", Payment::Never)})
    sheet->Find(std::string("Sheet/") + button)->Get<Button>()->onClick.Add([=, payment = payment] {
      // Whichever button comes first takes the sheet away. A second tap, on the same or another
      // button, ends here, so `answer` runs once at most.
      if (!LetSheetGo(sheet)) return;
      answer(payment);
    });
}
