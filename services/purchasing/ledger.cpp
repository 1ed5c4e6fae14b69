/*
 * Keeps the practice shop's sales in one JSON file, in the order in which they were added. Each
 * operation reads the whole file, and a change writes it back whole. A Sale in a caller's hands is
 * therefore a copy, and what is changed in it reaches the file only through Update.
 */
#include "services/purchasing/ledger.h"

#include "engine/device/device.h"
#include "engine/device/files.h"

DESCRIBE(Sale, FIELDS(product, transaction, token, state, time, confirmed, expires, renewals))

namespace {

constexpr const char* kFile = "services/purchases.json";

struct Sales {
  std::vector<Sale> sales;
  RECORD(Sales)
};
DESCRIBE(Sales, FIELDS(sales))

Sales Read() {
  Sales all;
  if (const auto text = Files::Read(kFile)) (void)FromJson(*text, all);
  return all;
}
void Write(const Sales& all) {
  if (!Files::Write(kFile, ToJson(all))) throw std::runtime_error("the shop can't write its books");
}

}   // namespace

std::vector<Sale> Ledger::All() { return Read().sales; }

std::optional<Sale> Ledger::Latest(const std::string& product) {
  const auto sales = All();
  // Searched from the end: the sale that was added last counts, whatever its time says.
  const auto found = std::find_if(sales.rbegin(), sales.rend(), [&](const Sale& sale) { return sale.product == product; });
  return found == sales.rend() ? std::nullopt : std::optional(*found);
}

Sale Ledger::Add(Sale sale) {
  Sales all = Read();
  // Unique as long as no sale is taken out of the file. With two sales on the books, one at
  // 1700000123 becomes number 3, with the transaction GPA.3300-0003-00123 and the token
  // practice3.1700000123.
  const size_t number = all.sales.size() + 1;
  sale.transaction = Format("GPA.3300-{0:0000}-{1:00000}", number, sale.time % 100000);
  sale.token = Format("practice{0}.{1}", number, sale.time);
  all.sales.push_back(sale);
  Write(all);
  return sale;
}

// A transaction that isn't on the books changes no sale.
void Ledger::Update(const Sale& changed) {
  Sales all = Read();
  for (Sale& sale : all.sales)
    if (sale.transaction == changed.transaction) sale = changed;
  Write(all);
}

// Three texts, one inside the other, as the phone's store hands them out.
std::string Ledger::ReceiptOf(const Sale& sale, const std::string& title) {
  // The time goes from seconds to milliseconds: 1700000123 becomes 1700000123000. Each text is put
  // into the next as a string, so a reader has to parse again at each level.
  const std::string purchase = Json::Write(ValueMap{{"orderId", sale.transaction},
                                                    {"packageName", Device::Facts().appId},
                                                    {"productId", sale.product},
                                                    {"purchaseTime", sale.time * 1000},
                                                    {"purchaseState", static_cast<int>(sale.state)},
                                                    {"purchaseToken", sale.token},
                                                    {"quantity", 1},
                                                    {"acknowledged", sale.confirmed}});
  const std::string details = Json::Write(ValueMap{{"productId", sale.product}, {"name", title}, {"title", title + " (Quinberry)"}});
  const std::string payload = Json::Write(ValueMap{{"json", purchase}, {"signature", "practice"}, {"skuDetails", ValueList{details}}});
  return Json::Write(ValueMap{{"Store", "GooglePlay"}, {"TransactionID", sale.transaction}, {"Payload", payload}});
}
